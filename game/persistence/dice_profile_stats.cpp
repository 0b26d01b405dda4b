/*
 * Works out a profile's win rate and repairs counts that contradict each other.
 */
#include "game/persistence/dice_profile_stats.h"

#include "engine/base/log.h"

namespace DiceGame {

float DiceProfileStats::GetWinRate() const {
  return gamesPlayed == 0 ? 0 : static_cast<float>(gamesWon) / static_cast<float>(gamesPlayed) * 100;
}

void DiceProfileStats::Validate(std::string_view profileID) {
  // With 5 won of 3 played the rate would be about 167; raising gamesPlayed to 5 makes it 100.
  if (gamesPlayed < gamesWon) {
    Engine::Log::Warning("[DiceStatsTracker] Fixing gamesPlayed for {}: {} -> {}", profileID, gamesPlayed, gamesWon);
    gamesPlayed = gamesWon;
  }
  for (Count* count :
       {&bestTableReached, &bestScore, &bestRollScore, &totalTablesCompleted, &totalDebtsCompleted, &totalScore})
    *count = std::max<Count>(*count, 0);
}

}  // namespace DiceGame
