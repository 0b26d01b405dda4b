#pragma once

#include "game/persistence/dice_profile_stats.h"
#include "game/persistence/run_tally.h"

namespace DiceGame {

// Everything that is counted about a player, over all runs: stats.sav.
struct GameStatsSaveData : Engine::SavedRecord {
  Count totalPipsEarned = Keep(&totalPipsEarned, "totalPipsEarned");
  // Less what was given back.
  Count totalPipsSpent = Keep(&totalPipsSpent, "totalPipsSpent");
  Count totalFacesPurchased = Keep(&totalFacesPurchased, "totalFacesPurchased");
  Count totalShopRerolls = Keep(&totalShopRerolls, "totalShopRerolls");
  Count totalDebtsCompleted = Keep(&totalDebtsCompleted, "totalDebtsCompleted");
  // The highest table that was completed.
  Count highestTableReached = Keep(&highestTableReached, "highestTableReached");
  Count highestRollScoreEver = Keep(&highestRollScoreEver, "highestRollScoreEver");
  // The coins of the best run, ever and in the season of the leaderboard that is named below.
  Count highestMoneyEarnedAllTime = Keep(&highestMoneyEarnedAllTime, "highestMoneyEarnedAllTime");
  Count highestMoneyEarnedThisSeason = Keep(&highestMoneyEarnedThisSeason, "highestMoneyEarnedThisSeason");
  Count currentLeaderboardVersion = Keep(&currentLeaderboardVersion, "currentLeaderboardVersion", 1);
  Count totalRotations = Keep(&totalRotations, "totalRotations");
  std::vector<EffectUsageCountEntry> effectUsageCounts = Keep(&effectUsageCounts, "serializedEffectUsageCounts");

  Count totalPipsFromPipGain = Keep(&totalPipsFromPipGain, "totalPipsFromPipGain");
  Count totalComebackActivations = Keep(&totalComebackActivations, "totalComebackActivations");
  Count totalYinYangLandings = Keep(&totalYinYangLandings, "totalYinYangLandings");
  Count totalMatchTriggers = Keep(&totalMatchTriggers, "totalMatchTriggers");
  Count totalPairTriggers = Keep(&totalPairTriggers, "totalPairTriggers");
  Count totalShatterDestructions = Keep(&totalShatterDestructions, "totalShatterDestructions");
  // The most at once.
  Count totalEtchedFacesActive = Keep(&totalEtchedFacesActive, "totalEtchedFacesActive");

  // Streaks end with a game over.
  Count currentDebtStreak = Keep(&currentDebtStreak, "currentDebtStreak");
  Count bestDebtStreak = Keep(&bestDebtStreak, "bestDebtStreak");
  Count currentTableStreak = Keep(&currentTableStreak, "currentTableStreak");
  Count bestTableStreak = Keep(&bestTableStreak, "bestTableStreak");
  Count debtsCompletedRound1 = Keep(&debtsCompletedRound1, "debtsCompletedRound1");
  Count debtsCompletedRound2 = Keep(&debtsCompletedRound2, "debtsCompletedRound2");
  Count debtsCompletedRound3 = Keep(&debtsCompletedRound3, "debtsCompletedRound3");
  Count debtsCompletedRound4 = Keep(&debtsCompletedRound4, "debtsCompletedRound4");
  // By the coins that were left over.
  Count debtsWithExactScore = Keep(&debtsWithExactScore, "debtsWithExactScore");
  Count debtsWith1CoinSpare = Keep(&debtsWith1CoinSpare, "debtsWith1CoinSpare");
  Count debtsWithLessThan5Spare = Keep(&debtsWithLessThan5Spare, "debtsWithLessThan5Spare");
  Count debtsWithLessThan10Spare = Keep(&debtsWithLessThan10Spare, "debtsWithLessThan10Spare");

  Count maxPipsUnspent = Keep(&maxPipsUnspent, "maxPipsUnspent");
  Count totalPipsUnspent = Keep(&totalPipsUnspent, "totalPipsUnspent");
  Count shopSessionsWithoutPurchase = Keep(&shopSessionsWithoutPurchase, "shopSessionsWithoutPurchase");
  Count totalRefunds = Keep(&totalRefunds, "totalRefunds");
  Count maxDiceOwned = Keep(&maxDiceOwned, "maxDiceOwned");
  Count totalRolls = Keep(&totalRolls, "totalRolls");
  Count maxFacesOnDie = Keep(&maxFacesOnDie, "maxFacesOnDie");
  // Never counted, but part of the file.
  Count minDiceUsedForTable = Keep(&minDiceUsedForTable, "minDiceUsedForTable", std::numeric_limits<int>::max());

  // Faces bought.
  Count totalCommonFaces = Keep(&totalCommonFaces, "totalCommonFaces");
  Count totalRareFaces = Keep(&totalRareFaces, "totalRareFaces");
  Count totalEpicFaces = Keep(&totalEpicFaces, "totalEpicFaces");
  Count totalLegendaryFaces = Keep(&totalLegendaryFaces, "totalLegendaryFaces");
  Count totalMythicFaces = Keep(&totalMythicFaces, "totalMythicFaces");
  Count totalUniqueFaces = Keep(&totalUniqueFaces, "totalUniqueFaces");
  Count totalUniqueRareFaces = Keep(&totalUniqueRareFaces, "totalUniqueRareFaces");
  std::vector<std::string> collectedUniqueFaceIDs = Keep(&collectedUniqueFaceIDs, "collectedUniqueFaceIDs");
  std::vector<std::string> collectedUniqueRareFaceIDs = Keep(&collectedUniqueRareFaceIDs, "collectedUniqueRareFaceIDs");
  std::vector<std::string> discoveredGoldFaceIDs = Keep(&discoveredGoldFaceIDs, "discoveredGoldFaceIDs");
  std::vector<std::string> discoveredIllegalFaceIDs = Keep(&discoveredIllegalFaceIDs, "discoveredIllegalFaceIDs");

  Count totalCollectorDebtsCompleted = Keep(&totalCollectorDebtsCompleted, "totalCollectorDebtsCompleted");
  Count maxRerollsInSession = Keep(&maxRerollsInSession, "maxRerollsInSession");
  Count maxFacesPurchasedInSession = Keep(&maxFacesPurchasedInSession, "maxFacesPurchasedInSession");
  Count rareShopEncounters = Keep(&rareShopEncounters, "rareShopEncounters");
  Count totalGameSessions = Keep(&totalGameSessions, "totalGameSessions");
  Count totalGameOvers = Keep(&totalGameOvers, "totalGameOvers");
  Count gameOversRound1 = Keep(&gameOversRound1, "gameOversRound1");
  Count totalScoreAllTime = Keep(&totalScoreAllTime, "totalScoreAllTime");

  RunTally run = Keep(&run, "");

  std::vector<DiceProfileStatsEntry> diceProfileStats = Keep(&diceProfileStats, "serializedDiceProfileStats");
  // How often each face has landed, with all profiles and with each.
  FaceUsageCounts globalFaceUsageCounts = Keep(&globalFaceUsageCounts, "serializedGlobalFaceUsageCounts");
  std::vector<DiceFaceUsageCountsEntry> diceFaceUsageCounts =
      Keep(&diceFaceUsageCounts, "serializedDiceFaceUsageCounts");
  // Runs that were won before there were levels count for the lowest one.
  bool vigMigrationApplied = Keep(&vigMigrationApplied, "vigMigrationApplied");

  bool IsGoldFaceDiscovered(std::string_view faceID) const;
  bool IsIllegalFaceDiscovered(std::string_view faceID) const;
  // Nothing for a profile that was never played.
  const DiceProfileStats* FindDiceProfileStats(std::string_view profileID) const;

  // A run may have no profile, and then counts for none.
  void UpdateProfile(std::string_view profileID, const std::function<void(DiceProfileStats&)>& change);

  // Mends what a file can't have held in earnest.
  void Validate();
  // The present run stays that of this copy of the game, whatever another one has written.
  void KeepOwn(const GameStatsSaveData& own) { run = own.run; }
};

}  // namespace DiceGame
