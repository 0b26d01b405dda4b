/*
 * Turns reported values into stored progress and unlocks. CheckAchievements picks achievements by
 * type and TriggerCustom by key; both pass each match to UpdateProgress, which compares it with
 * the record in SaveSystem, writes the new state and then raises an event. The definitions come
 * from AchievementDatabase and no progress is kept here, so the queries look both up afresh.
 */
#include "game/services/achievement_manager.h"

#include <chrono>

#include "engine/base/log.h"
#include "game/faces/dice_face_database.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_database.h"
#include "game/services/storefront.h"

namespace DiceGame {

namespace {

std::int64_t SecondsSince1970() {
  return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

void AchievementManager::Created() {
  SaveSystem& records = SaveSystem::Instance();
  // Later finds arrive through this event; the call at the end of Created covers those made
  // before.
  records.OnGoldFaceDiscovered.Subscribe(this, &AchievementManager::CountGoldFaces);
  // Achievements that came with an update are earned by what the player has done before.
  CheckAchievements(AchievementType::CompleteTable, records.GetGameStats().highestTableReached);
  CountGoldFaces();
}

void AchievementManager::CountGoldFaces() {
  const GameStatsSaveData& stats = SaveSystem::Instance().GetGameStats();
  const auto found = static_cast<std::int64_t>(stats.discoveredGoldFaceIDs.size());
  // Both get the same count, and UpdateProgress cuts it to each one's own target.
  TriggerCustom("strike_gold", found);
  TriggerCustom("gold_collector", found);
  const bool isMissingOne = std::ranges::any_of(DiceFaceDatabase::Instance().GetAllFaces(), [&](const auto* face) {
    return face->canBeGold && !stats.IsGoldFaceDiscovered(face->GetFaceID());
  });
  // An empty list of faces would have none missing either, hence the condition that something has
  // been found.
  if (found > 0 && !isMissingOne) TriggerCustom("midas_touch");
}

void AchievementManager::CheckAchievements(AchievementType type, std::int64_t value) {
  for (const AchievementData& achievement : GetAll())
    if (achievement.type == type) UpdateProgress(achievement, value);
}

void AchievementManager::TriggerCustom(std::string_view key, std::int64_t value) {
  for (const AchievementData& achievement : GetAll())
    if (achievement.type == AchievementType::Custom && achievement.customKey == key) UpdateProgress(achievement, value);
}

bool AchievementManager::DoesAchievementExist(std::string_view key) const {
  // Types other than Custom leave their key empty, as FindFault demands, so an empty key would
  // match them.
  return !key.empty() && std::ranges::count(GetAll(), key, &AchievementData::customKey) > 0;
}

void AchievementManager::UpdateProgress(const AchievementData& achievement, std::int64_t reported) {
  // An unlocked achievement is not touched again, which keeps its time of unlocking and spares a
  // second event.
  if (IsUnlocked(achievement.GetID())) return;
  const auto [before, target] = GetProgress(achievement.GetID());
  // Clamped in 64 bits before the cast, so a large total can't overflow int. With a target of 10,
  // a report of 15 becomes 10. A report of 5 after a best of 7 leaves 7, but replaces it where the
  // achievement is cumulative.
  int progress = static_cast<int>(std::clamp<std::int64_t>(reported, 0, target));
  if (!achievement.isCumulative) progress = std::max(progress, before);
  // What an update has made easier, or a damaged record calls locked, is still earned.
  if (progress == before && progress < target) return;

  AchievementProgress record;
  record.achievementID = achievement.GetID();
  record.currentProgress = progress;
  record.isUnlocked = progress >= target;
  if (record.isUnlocked) record.unlockTimestamp = SecondsSince1970();
  // Stored before anyone is told, so that listeners who ask for the progress find the new state.
  SaveSystem::Instance().UpdateAchievementProgress(record);
  if (record.isUnlocked) {
    Engine::Log::Info(" Achievement Unlocked: {}", achievement.title);
    if (Storefront::IsAvailable()) Storefront::UnlockAchievement(Storefront::GetAchievementName(achievement.GetID()));
    OnAchievementUnlocked.Raise(achievement);
  } else {
    OnAchievementProgressUpdated.Raise(achievement, progress, target);
  }
}

bool AchievementManager::IsUnlocked(std::string_view id) const {
  const AchievementProgress* progress = SaveSystem::Instance().GetAchievementData().GetProgress(id);
  return progress && progress->isUnlocked;
}

std::pair<int, int> AchievementManager::GetProgress(std::string_view id) const {
  const AchievementData* achievement = GetByID(id);
  // A target of 1 rather than 0 keeps divisions by it defined.
  if (!achievement) return {0, 1};
  const AchievementProgress* progress = SaveSystem::Instance().GetAchievementData().GetProgress(id);
  return {progress ? progress->currentProgress : 0, achievement->targetValue};
}

const AchievementData* AchievementManager::GetByID(std::string_view id) const {
  const auto found = std::ranges::find(GetAll(), id, &AchievementData::achievementID);
  // Points into the database's own list, not to a copy.
  return found == GetAll().end() ? nullptr : &*found;
}

const std::vector<AchievementData>& AchievementManager::GetAll() const {
  return AchievementDatabase::Instance().achievements;
}

std::vector<const AchievementData*> AchievementManager::GetUnlocked() const {
  std::vector<const AchievementData*> unlocked;
  for (const AchievementData& achievement : GetAll())
    if (IsUnlocked(achievement.GetID())) unlocked.push_back(&achievement);
  return unlocked;
}

float AchievementManager::GetUnlockPercent() const {
  // Avoids 0 / 0. Hidden achievements count too: 3 unlocked of 12 give 25.
  if (GetAll().empty()) return 0;
  return static_cast<float>(GetUnlocked().size()) / static_cast<float>(GetAll().size()) * 100;
}

std::vector<const AchievementData*> AchievementManager::GetClosestAchievements(size_t count) const {
  std::vector<const AchievementData*> closest;
  for (const AchievementData& achievement : GetAll())
    if (!achievement.isHidden && !IsUnlocked(achievement.GetID())) closest.push_back(&achievement);
  // Sorted by the fraction reached, then by the amount itself, both downwards: 50 of 100 comes
  // before 5 of 10. Equal ones keep the database's order, as the sort is stable.
  std::ranges::stable_sort(closest, std::greater(), [this](const AchievementData* achievement) {
    const auto [current, target] = GetProgress(achievement->GetID());
    return std::pair(static_cast<float>(current) / static_cast<float>(target), current);
  });
  if (closest.size() > count) closest.resize(count);
  return closest;
}

}  // namespace DiceGame
