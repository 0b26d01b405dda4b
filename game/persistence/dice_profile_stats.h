#pragma once

#include "game/persistence/usage_counts.h"

namespace DiceGame {

// What the player has reached with one dice profile.
struct DiceProfileStats : Engine::SavedRecord {
  Count gamesPlayed = Keep(&gamesPlayed, "gamesPlayed");
  Count gamesWon = Keep(&gamesWon, "gamesWon");
  Count gamesLost = Keep(&gamesLost, "gamesLost");
  Count bestTableReached = Keep(&bestTableReached, "bestTableReached");
  Count bestScore = Keep(&bestScore, "bestScore");
  Count bestRollScore = Keep(&bestRollScore, "bestRollScore");
  Count totalTablesCompleted = Keep(&totalTablesCompleted, "totalTablesCompleted");
  Count totalDebtsCompleted = Keep(&totalDebtsCompleted, "totalDebtsCompleted");
  // Of the runs that were won.
  Count totalScore = Keep(&totalScore, "totalScore");
  // -1: none yet.
  Count highestVigCompleted = Keep(&highestVigCompleted, "highestVigCompleted", -1);

  // Per cent.
  float GetWinRate() const;
  // Mends what can't be true.
  void Validate(std::string_view profileID);
};

struct DiceProfileStatsEntry : Engine::SavedRecord {
  std::string profileID = Keep(&profileID, "profileID");
  DiceProfileStats stats = Keep(&stats, "stats");
  std::string& Key() { return profileID; }
};

}  // namespace DiceGame
