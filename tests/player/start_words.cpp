#include "engine/base/random.h"
#include "game/persistence/game_settings.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/profile_systems.h"
#include "game/profiles/vig_manager.h"
#include "tests/player/words.h"

// How the game stands before the first step.
namespace DiceGame::Scenarios {

namespace {

const Setup seed("seed", [](Player&, const Json& number) { Engine::RulesRandom().Seed(number.get<std::uint64_t>()); });

// One of the shipped ones by its name, or one that the scenario writes out.
template <class Record>
Record Named(const std::vector<Record>& shipped, const auto key, const Json& value) {
  Record written;
  if (value.is_object()) {
    written.Read(value, {});
    return written;
  }
  for (const Record& record : shipped)
    if (Json(record.*key) == value) return record;
  throw Failure(fmt::format("there is no {}", value.dump()));
}

// With the slides that open a first run.
const Setup tutorials("tutorials", [](Player&, const Json& areEnabled) {
  GameSettings::Instance().SetTutorialsEnabled(areEnabled.get<bool>());
});

// What is locked can be played on paper.
const Setup profile("profile", [](Player&, const Json& value) {
  EnsureProfiles();
  auto& profiles = DiceProfileManager::Instance();
  DiceProfile chosen = Named(profiles.GetAllProfiles(), &DiceProfile::profileID, value);
  chosen.isLocked = false;
  profiles.SelectProfile(chosen);
});

const Setup vig("vig", [](Player&, const Json& value) {
  EnsureProfiles();
  VigData chosen = Named(VigPool::Instance().levels, &VigData::vigLevel, value);
  chosen.unlockAllForTesting = true;
  VigManager::Instance().SelectVig(chosen, DiceProfileManager::Instance().GetCurrentProfile());
});

}  // namespace

}  // namespace DiceGame::Scenarios
