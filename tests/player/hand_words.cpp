#include "engine/input/input.h"
#include "engine/widgets/screen_texts.h"
#include "tests/player/words.h"

// What the player's hand does, and waiting.
namespace DiceGame::Scenarios {

namespace {

const Step click("click", [](Player&, const Json& text) { return Engine::ClickControl(text.get<std::string>()); });

const Step press("press", [](Player& player, const Json& key) {
  const std::string control = "<Keyboard>/" + key.get<std::string>();
  Engine::Input::Current().Add({Engine::Feed::Kind::Press, control});
  player.Frame();
  Engine::Input::Current().Add({Engine::Feed::Kind::Release, control});
  return "";
});

const Step wait("wait", [](Player& player, const Json& seconds) {
  const auto& clock = player.World().GameClock();
  const double length = seconds.get<double>(), end = clock.now + length;
  // The game may stand still for a while meanwhile.
  player.RunUntil(
      fmt::format("{} seconds of game time were over", length), [&] { return clock.now >= end; }, length + 30);
  return "";
});

}  // namespace

}  // namespace DiceGame::Scenarios
