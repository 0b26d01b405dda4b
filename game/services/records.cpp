/*
 * Creates the save system and the achievements together on one object, and adds the recorders to a
 * run.
 */
#include "game/services/records.h"

#include "engine/objects/world.h"
#include "game/services/achievement_manager.h"
#include "game/services/debt_recorder.h"
#include "game/services/shop_recorder.h"
#include "game/services/stats_collector.h"

namespace DiceGame {

void EnsureRecords() {
  // Both are made together below, so finding one is enough.
  if (SaveSystem::Find()) return;
  Engine::World::Current().Create("Records", nullptr, [](Engine::Object& object) {
    object.Survive();
    object.Add<SaveSystem>();
    object.Add<AchievementManager>();
  });
}

void AddRecorders(Engine::Object& run) {
  // The recorders write to the SaveSystem.
  EnsureRecords();
  run.Add<StatsCollector>();
  run.Add<DebtRecorder>();
  run.Add<ShopRecorder>();
}

}  // namespace DiceGame
