#pragma once

#include <algorithm>

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What a roll is worth: the points, times one more than the sum of the multipliers. A sum of 0 or less leaves the
// points as they are.
int RollScore(int points, float multiplierSum);

// The run's coins. They pay the debts; every rise also counts as earned.
class ScoreSystem : public Engine::Single<ScoreSystem> {
 public:
  int GetCurrentScore() const { return currentScore; }
  // The score of the last roll, and the best of the run.
  int GetTurnScore() const { return turnScore; }
  int GetHighestRollScore() const { return highestRollScore; }
  int GetTotalMoneyEarnedThisRun() const { return totalMoneyEarnedThisRun; }

  // Negative points are taken from the coins and from what was earned.
  void AddPoints(int points);
  // Down to 0 at most; what was earned stays.
  void SubtractPoints(int points) { SetScore(std::max(0, currentScore - points)); }
  void SetScore(int score);
  // All coins of a counted roll count as earned, but those that its turned dice cost go at once, also out of what was
  // there before: nobody sees a sum that the player never owned.
  void ReceiveRoll(int coins, int cost);
  void ResetTurnScore() { turnScore = 0; }
  void ResetHighestRollScore() { highestRollScore = 0; }
  void Reset();

  // Announces a finished roll, once a turn. The sequential effect processor does so, nobody else.
  void FireRollScoreCalculated(int basePoints, float multiplierSum, int rollScore);

  Engine::Event<int> OnScoreChanged;
  Engine::Event<int> OnRollScoreCalculated;
  // Base points, sum of the multipliers, the roll's score.
  Engine::Event<int, float, int> OnScoreCalculatedWithMultiplier;

 private:
  int currentScore = 0;
  int turnScore = 0;
  int highestRollScore = 0;
  int totalMoneyEarnedThisRun = 0;
};

}  // namespace DiceGame
