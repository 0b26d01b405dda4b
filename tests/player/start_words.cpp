#include "engine/base/random.h"
#include "tests/player/words.h"

// How the game stands before the first step.
namespace DiceGame::Scenarios {

namespace {

const Setup seed("seed", [](Player&, const Json& number) { Engine::RulesRandom().Seed(number.get<std::uint64_t>()); });

}  // namespace

}  // namespace DiceGame::Scenarios
