/*
 * Checks the sum for a roll and the system that keeps the score. RollScore turns points and
 * multipliers into coins; the system holds the current score, adds up what was earned in the run
 * and announces each roll.
 */
#include "game/run/score_system.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/objects/world.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(RollScore, MultipliesOnceAndRoundsHalvesToEven) {
  struct Case {
    int points;
    float multipliers;
    int score;
  };
  // The multipliers come on top of 1: 5 x 1.5 = 7.5 goes to 8, but 3 x 1.5 = 4.5 to 4. As floats,
  // 1 + 0.3 lies just below 1.3, so 95 gives a little under 123.5 and ends at 123. Zero or less
  // changes nothing, and large results stop at the highest int.
  for (const Case& roll : {Case{12, 0.5f - 0.2f, 16}, Case{5, 0.5f, 8}, Case{3, 0.5f, 4}, Case{95, 0.3f, 123},
                           Case{10, -1, 10}, Case{10, 0, 10}, Case{2'000'000'000, 5, 2'147'483'647}})
    EXPECT_EQ(RollScore(roll.points, roll.multipliers), roll.score) << roll.points << " x " << roll.multipliers;
}

struct ScoreSystemTest : testing::Test {
  World world;
  ScoreSystem& score = world.Create("score").Add<ScoreSystem>();
};

TEST_F(ScoreSystemTest, OnlyRisesCountAsEarned) {
  score.SetScore(120);
  score.SetScore(0);
  score.SetScore(30);
  score.SubtractPoints(50);
  EXPECT_EQ(score.GetCurrentScore(), 0);
  // 120 + 30: the drop to 0 between them takes nothing back, and the subtraction stops at 0
  // instead of going to -20.
  EXPECT_EQ(score.GetTotalMoneyEarnedThisRun(), 150);
}

TEST_F(ScoreSystemTest, EndlessRunsStopAtTheHighestNumber) {
  constexpr int Most = std::numeric_limits<int>::max();
  score.SetScore(Most);
  score.AddPoints(5);
  EXPECT_EQ(score.GetCurrentScore(), Most);
  EXPECT_EQ(score.GetTotalMoneyEarnedThisRun(), Most);
}

TEST_F(ScoreSystemTest, ARollIsAnnouncedWithItsMultiplier) {
  std::string heard;
  score.OnRollScoreCalculated.Subscribe(&score, [&](int roll) { heard += fmt::format("{};", roll); });
  score.OnScoreCalculatedWithMultiplier.Subscribe(
      &score, [&](int base, float multiplier, int roll) { heard += fmt::format("{} {} {}", base, multiplier, roll); });
  score.FireRollScoreCalculated(8, 0.5f, 12);
  EXPECT_EQ(heard, "12;8 0.5 12");
  EXPECT_EQ(score.GetTurnScore(), 12);
}

}  // namespace
