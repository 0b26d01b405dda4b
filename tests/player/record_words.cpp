#include "game/persistence/save_system.h"
#include "game/services/achievement_manager.h"
#include "game/services/records.h"
#include "tests/player/words.h"

// What the game remembers of a player.
namespace DiceGame::Scenarios {

namespace {

const Setup knownBefore("statistics", [](Player&, const Json& fields) {
  EnsureRecords();
  SaveSystem::Instance().UpdateGameStat([fields](GameStatsSaveData& stats) { stats.Read(fields); });
});

const Step relaunch("relaunch", [](Player& player, const Json&) {
  player.Relaunch();
  return "";
});

const Expectation statistics("statistics", [](Player&, const Json& expected) -> std::string {
  Engine::SavedRecord::Json record;
  SaveSystem::Instance().GetGameStats().Write(record);
  Json found;
  for (const auto& [name, value] : expected.items()) found[name] = record.value(name, Engine::SavedRecord::Json());
  return found == expected ? "" : found.dump();
});

const Expectation achievements("achievements", [](Player&, const Json& expected) -> std::string {
  Json found = Json::array();
  for (const AchievementData* achievement : AchievementManager::Instance().GetUnlocked())
    found.push_back(achievement->GetID());
  return found == expected ? "" : found.dump();
});

}  // namespace

}  // namespace DiceGame::Scenarios
