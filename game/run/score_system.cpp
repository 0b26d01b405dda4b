#include "game/run/score_system.h"

#include <algorithm>

#include "engine/base/numbers.h"

using namespace Engine;

namespace DiceGame {

int RollScore(int points, float multiplierSum) {
  if (multiplierSum <= 0) return points;
  return Round((multiplierSum + 1) * static_cast<float>(points));
}

void ScoreSystem::AddPoints(int points) {
  currentScore = SaturatingAdd(currentScore, points);
  totalMoneyEarnedThisRun = SaturatingAdd(totalMoneyEarnedThisRun, points);
  OnScoreChanged.Raise(currentScore);
}

void ScoreSystem::SetScore(int score) {
  const int earned = Saturate(static_cast<std::int64_t>(score) - currentScore);
  if (earned > 0) totalMoneyEarnedThisRun = SaturatingAdd(totalMoneyEarnedThisRun, earned);
  currentScore = score;
  OnScoreChanged.Raise(score);
}

void ScoreSystem::ReceiveRoll(int coins, int cost) {
  totalMoneyEarnedThisRun = SaturatingAdd(totalMoneyEarnedThisRun, coins);
  currentScore = std::max(0, SaturatingAdd(currentScore, coins) - cost);
  OnScoreChanged.Raise(currentScore);
}

void ScoreSystem::Reset() {
  currentScore = turnScore = highestRollScore = totalMoneyEarnedThisRun = 0;
  OnScoreChanged.Raise(0);
}

void ScoreSystem::FireRollScoreCalculated(int basePoints, float multiplierSum, int rollScore) {
  turnScore = rollScore;
  highestRollScore = std::max(highestRollScore, rollScore);
  OnRollScoreCalculated.Raise(rollScore);
  OnScoreCalculatedWithMultiplier.Raise(basePoints, multiplierSum, rollScore);
}

}  // namespace DiceGame
