#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_roll_result.h"
#include "game/persistence/save_system.h"

namespace DiceGame {

// Writes down what happens in a run, from its start to its end, and reports it to the achievements: score, pips, rolls
// and faces. Debts are the DebtRecorder's.
class StatsCollector final : public Engine::Single<StatsCollector> {
 public:
  // The dice profile that the run also counts for; empty for none.
  std::string diceProfileID;

  // The faces that have landed most often in this run, most used first.
  static FaceUsageCounts GetMostUsedFaces(size_t count) {
    return DiceGame::GetMostUsedFaces(SaveSystem::Instance().sessionFaceUsage, count);
  }

  // The run was lost or won; one that was won may go on, and end once more. All of it is written down already, as it
  // happened: this only tells the log which records it has beaten.
  void OnGameSessionEnd() const;
  // Whether the run has beaten the best one before it, ever or in this season.
  bool IsNewHighScore() const;

  void Created() override;
  void Started() override;

 private:
  void FollowScore();
  void CountBests();
  void FollowPips();
  void FollowFaces();
  void HandleRoundChanged(int round);
  void HandleDiceSettled(RollResults results);
  void HandleTurnComplete();
  void HandleFaceLanded(const DiceRollResult& result, RollResults allResults);
  void CountEffect(const DiceRollResult& result, RollResults allResults);
  static void CountFaces(const DiceInstanceData& die);

  // Set while the faces of a scored roll have their turn.
  std::optional<int> pipsBeforeFaces;
  // Before this run.
  Count bestBefore = 0, seasonsBestBefore = 0;
};

}  // namespace DiceGame
