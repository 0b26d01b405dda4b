#pragma once

#include <nlohmann/json.hpp>

#include "tests/player/player.h"

// The words that scenarios are written in. A new one is a constant in one of the files beside this; nothing else
// changes, but docs/scenarios.md should tell of it:
//
//   const Step click("click", [](Player&, const Json& text) { return Engine::ClickControl(text.get<std::string>()); });
namespace DiceGame::Scenarios {

using Json = nlohmann::json;

template <class Result, int Kind>
class Word {
 public:
  using Function = std::function<Result(Player&, const Json& value)>;
  using Table = std::map<std::string, Function>;

  Word(const char* name, Function function) { All().emplace(name, std::move(function)); }

  static Table& All() {
    static Table table;
    return table;
  }
};

// Prepares the game before its scene is built. What must follow that can subscribe to the world's OnSceneLoaded.
using Setup = Word<void, 0>;
// Answers why the game can't take the step now, having changed nothing, and is asked again a frame later; or nothing
// once it is done. Longer steps let frames pass with Player::RunUntil.
using Step = Word<std::string, 1>;
// Answers what was found instead, or nothing where it is as expected. It must change nothing but marks in the log.
using Expectation = Word<std::string, 2>;

// What the step "set" changes.
using Setting = Word<void, 3>;

}  // namespace DiceGame::Scenarios
