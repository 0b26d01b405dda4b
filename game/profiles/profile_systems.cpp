/*
 * Creates, once, the object that holds the managers of dice and difficulty, and adds the rule
 * components to a run. The managers must exist first, because VigRule and WinRecorder reach for
 * them.
 */
#include "game/profiles/profile_systems.h"

#include "engine/objects/world.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/die_effect_processor.h"
#include "game/profiles/vig_rule.h"
#include "game/profiles/win_recorder.h"
#include "game/services/records.h"

namespace DiceGame {

void EnsureProfiles() {
  if (DiceProfileManager::Find()) return;
  EnsureRecords();
  Engine::World::Current().Create("Profiles", nullptr, [](Engine::Object& object) {
    object.Survive();
    object.Add<DiceProfileManager>();
    object.Add<VigManager>();
  });
}

void AddProfileRules(Engine::Object& run) {
  EnsureProfiles();
  run.Add<VigRule>();
  run.Add<DieEffectProcessor>();
  run.Add<WinRecorder>();
}

}  // namespace DiceGame
