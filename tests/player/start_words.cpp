#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "tests/player/words.h"

// How the game stands before the first step.
namespace DiceGame::Scenarios {

namespace {

const Setup seed("seed", [](Player&, const Json& number) { Engine::RulesRandom().Seed(number.get<std::uint64_t>()); });

// With the slides that open a first run.
const Setup tutorials("tutorials", [](Player&, const Json& areEnabled) {
  Engine::Preferences::Current().SetInteger("GameSettings_TutorialsEnabled", areEnabled.get<bool>());
});

}  // namespace

}  // namespace DiceGame::Scenarios
