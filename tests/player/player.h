#pragma once

#include <nlohmann/json_fwd.hpp>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/objects/world.h"

namespace DiceGame::Scenarios {

// What ends a scenario: says what was expected and what was found.
struct Failure : std::runtime_error {
  using runtime_error::runtime_error;
};

// Plays one scenario: the real game without a window, frame by frame, as fast as the processor allows.
class Player {
 public:
  Player();
  ~Player();

  // Throws a Failure that names the step.
  void Play(const nlohmann::json& scenario);

  // For the words of scenarios.
  Engine::World& World() { return *world; }
  // Ends the program as closing its window does, and starts it again, up to the menu.
  void Relaunch();
  void Frame();
  // Fails with "waited in vain until ..." when it takes longer than these seconds.
  void RunUntil(std::string_view what, const std::function<bool()>& isTrue, double limit = 30);

  // Lines since the last expectation. Those that a scenario expects are marked; other errors end it.
  struct LogLine {
    Engine::Log::Line line;
    bool isExpected = false;
  };
  std::vector<LogLine>& LogLines() { return logLines; }
  // Waits for what runs beside the game: a frame takes no time here.
  std::function<void()> afterFrame;

 private:
  void Begin(const nlohmann::json& scenario);
  void PlaySteps(const nlohmann::json& steps, const std::string& place);
  void PlayStep(const nlohmann::json& step, const std::string& place);
  void Take(const std::string& word, const nlohmann::json& value, bool isRefused);
  void Expect(const nlohmann::json& expected);
  void EndLog();

  std::unique_ptr<Engine::World> world = std::make_unique<Engine::World>();
  std::vector<LogLine> logLines;
};

}  // namespace DiceGame::Scenarios
