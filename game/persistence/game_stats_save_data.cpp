/*
 * Answers lookups in the player's statistics and repairs a record that was read from a file.
 * Validate first tidies the lists, so that the later steps meet one entry per identifier, then
 * corrects each profile.
 */
#include "game/persistence/game_stats_save_data.h"

namespace DiceGame {

namespace {

bool Holds(const std::vector<std::string>& ids, std::string_view id) { return std::ranges::find(ids, id) != ids.end(); }

}  // namespace

bool GameStatsSaveData::IsGoldFaceDiscovered(std::string_view faceID) const {
  return Holds(discoveredGoldFaceIDs, faceID);
}
bool GameStatsSaveData::IsIllegalFaceDiscovered(std::string_view faceID) const {
  return Holds(discoveredIllegalFaceIDs, faceID);
}

const DiceProfileStats* GameStatsSaveData::FindDiceProfileStats(std::string_view profileID) const {
  const auto found = std::ranges::find(diceProfileStats, profileID, &DiceProfileStatsEntry::profileID);
  return found == diceProfileStats.end() ? nullptr : &found->stats;
}

void GameStatsSaveData::UpdateProfile(std::string_view profileID,
                                      const std::function<void(DiceProfileStats&)>& change) {
  // EntryOf would make an entry for an empty identifier too, so the check comes first.
  if (!profileID.empty()) change(EntryOf(diceProfileStats, profileID).stats);
}

void GameStatsSaveData::Validate() {
  Tidy(diceProfileStats);
  Tidy(effectUsageCounts);
  Tidy(globalFaceUsageCounts);
  Tidy(diceFaceUsageCounts);
  for (auto& profile : diceFaceUsageCounts) Tidy(profile.faceUsageCounts);
  for (DiceProfileStatsEntry& profile : diceProfileStats) {
    profile.stats.Validate(profile.profileID);
    const bool hasWon = profile.stats.gamesWon > 0 && profile.stats.highestVigCompleted < 0;
    // A profile with wins but a negative level gets level 0, once per record.
    if (hasWon && !vigMigrationApplied) profile.stats.highestVigCompleted = 0;
  }
  // Set only after the loop, so that one pass covers every profile.
  vigMigrationApplied = true;
  // Seasons count from 1.
  currentLeaderboardVersion = std::max<Count>(currentLeaderboardVersion, 1);
}

}  // namespace DiceGame
