#include "engine/input/input.h"
#include "tests/engine/widgets/screen_texts.h"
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

// Seconds of real time for each key.
const Step hold("hold", [](Player& player, const Json& keys) {
  for (const auto& [key, seconds] : keys.items()) {
    const std::string control = "<Keyboard>/" + key;
    Engine::Input::Current().Add({Engine::Feed::Kind::Press, control});
    const double end = player.World().RealClock().now + seconds.get<double>();
    player.RunUntil("the key was held", [&] { return player.World().RealClock().now >= end; });
    Engine::Input::Current().Add({Engine::Feed::Kind::Release, control});
  }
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
