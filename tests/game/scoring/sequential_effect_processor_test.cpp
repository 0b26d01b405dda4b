/*
 * Plays rolls from the table fixture through the sequential processor and compares the course of
 * the scoring with worked sums. The test struct writes the processor's two events into one string,
 * so order, running totals and final score are checked together. ScoreRoll covers the scoring
 * alone, while PlayTurn also hands the results to the face evolution.
 */
#include "game/scoring/sequential_effect_processor.h"

#include "game/faces/amount.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct SequentialEffectProcessorTest : TableFixture {
  std::string heard;

  SequentialEffectProcessorTest() {
    // With "Lens+5 8x0.5", Lens brought 5 coins and the roll so far stands at 8 coins with a
    // multiplier sum of 0.5.
    processor.OnFaceProcessed.Subscribe(&processor, [this](const auto& result, const RollTotals& totals, auto) {
      heard += fmt::format("{}+{} {}x{}; ", result.faceInstance->Title(), result.points, totals.basePoints,
                           totals.multiplierSum);
    });
    processor.OnSequentialProcessingComplete.Subscribe(&processor, [this](const RollTotals& totals, int total) {
      heard += fmt::format("{}x{}={}, {}", totals.basePoints, totals.multiplierSum, totals.Score(), total);
    });
  }
};

TEST_F(SequentialEffectProcessorTest, ScoresFaceByFaceAndMultipliesTheWholeRoll) {
  score.SetScore(40);
  Place(Face("Three", 3));
  FaceWithEffect("Lens", 5).multiplier = 0.5f;
  PlaceLast();
  // A negative bonus doesn't lower the sum: it stays at 0.5, and the roll is worth 8 * (1 + 0.5) =
  // 12.
  FaceWithEffect("Shadow", 0).multiplier = -0.5f;
  PlaceLast();
  EXPECT_NEAR(ScoreRoll(), 0.85f, 0.05f);
  EXPECT_EQ(heard, "Three+3 3x0; Lens+5 8x0.5; Shadow+0 8x0.5; 8x0.5=12, 52");
  EXPECT_EQ(score.GetCurrentScore(), 52);
  EXPECT_EQ(score.GetTurnScore(), 12);
}

TEST_F(SequentialEffectProcessorTest, CoinsFromElsewhereStayWhileARollIsScored) {
  // Runs once for each of the two faces while the roll is still being scored, so 2 * 10 + 3 + 2 =
  // 25.
  processor.OnFaceProcessed.Subscribe(&score, [this](auto&&...) { score.AddPoints(10); });
  Place(Face("Three", 3));
  Place(Face("Two", 2));
  ScoreRoll();
  EXPECT_EQ(score.GetCurrentScore(), 25);
  EXPECT_EQ(score.GetTotalMoneyEarnedThisRun(), 25);
}

TEST_F(SequentialEffectProcessorTest, OnlyWhatIsLeftInTheEndWasEverOwned) {
  score.SetScore(40);
  DiceInstanceData& die = AddDie();
  Place(Face("Three", 3), die, 2);
  rotations.RecordOriginalLanding(&die, 0);
  rotations.PickSide(&die, 2);
  Add<TestRule>().changes[Amount::TurnPrice] = [](int) { return 5; };
  TestEffect& lens = FaceWithEffect("Lens", 5);
  lens.multiplier = 1;
  PlaceLast();
  std::vector<int> inSight, owned;
  processor.OnFaceProcessed.Subscribe(&processor, [&](auto&&...) { inSight.push_back(processor.GetCoinsInSight()); });
  // Later faces may take from what earlier ones were worth.
  processor.OnFaceProcessed.Subscribe(&processor, [&](auto&&...) {
    if (inSight.size() == 2) lens.multiplier = 0.5f;
  });
  score.OnScoreChanged.Subscribe(&score, [&](int coins) { owned.push_back(coins); });
  ScoreRoll();
  // First 3, then (3 + 5) * (1 + 1) = 16. Halving the bonus after that makes the roll 8 * 1.5 =
  // 12, and the price of 5 goes off in the same single change of the score.
  EXPECT_EQ(inSight, (std::vector{3, 16}));
  EXPECT_EQ(owned, std::vector{40 + 12 - 5});
  EXPECT_EQ(processor.GetCoinsInSight(), 0);
  EXPECT_EQ(score.GetTotalMoneyEarnedThisRun(), 40 + 12);
}

TEST_F(SequentialEffectProcessorTest, PassiveFacesPayWithoutLanding) {
  DiceInstanceData& die = AddDie();
  FaceWithEffect("Etched", 1).passiveCoins = 3;
  // Side 4 doesn't lie up, so the face's own coin isn't paid, only its passive 3.
  Place(*faces.back(), die, 4);
  ScoreRoll();
  EXPECT_EQ(heard, "Etched+3 3x0; 3x0=3, 3");
}

TEST_F(SequentialEffectProcessorTest, GoldAndPermanentBonusesCountWithoutAnEffect) {
  // (2 + 3) * 2 = 10: gold doubles the permanent bonus along with the coin.
  Place(Face("Two", 2), true)->SetState<int>(DiceFaceEffect::PERMANENT_COIN_VALUE_BONUS_KEY, 3);
  ScoreRoll();
  EXPECT_EQ(score.GetCurrentScore(), 10);
}

TEST_F(SequentialEffectProcessorTest, AnEmptyRollIsCompleteAtOnce) {
  // No frame is run here, so the completion must be reported inside this call.
  processor.ProcessEffectsSequentially({});
  EXPECT_EQ(heard, "0x0=0, 0");
  EXPECT_FALSE(processor.IsProcessing());
}

TEST_F(SequentialEffectProcessorTest, TurnedDiceCostCoinsButNeverMoreThanThereAre) {
  score.SetScore(4);
  DiceInstanceData& die = AddDie();
  Place(Face("Three", 3), die, 2);
  rotations.RecordOriginalLanding(&die, 0);
  rotations.PickSide(&die, 2);
  Add<TestRule>().changes[Amount::TurnPrice] = [](int) { return 20; };
  ScoreRoll();
  // 4 + 3 - 20 would be negative; the score stops at 0.
  EXPECT_EQ(heard, "Three+3 3x0; 3x0=3, 0");
}

// An exception from here that isn't caught on the way would end the test before the turn is
// counted.
struct FaultyEffect : TestEffect {
  int CalculatePoints(const DiceRollResult&, RollResults) const override { throw std::runtime_error("no coins"); }
  bool ShouldBeCharged(const DiceFaceInstance&) const override { throw std::runtime_error("no spark"); }
  bool GainsUse(const DiceRollResult&) const override { throw std::runtime_error("no use"); }
};

TEST_F(SequentialEffectProcessorTest, AFaultyFaceDoesntHoldUpTheTurn) {
  Face("Faulty", 3).effectData = std::make_unique<FaultyEffect>();
  PlaceLast();
  Place(Face("Two", 2));
  Log::Take();
  PlayTurn();
  EXPECT_EQ(score.GetCurrentScore(), 2);
  EXPECT_EQ(evolution.GetCurrentTurnNumber(), 1);
  EXPECT_EQ(Log::Take().at(0).text, "[EffectProcessor] Error in CalculatePoints for Faulty: no coins");
}

TEST_F(SequentialEffectProcessorTest, WhatATurnGainsCountsFromTheNextRollOn) {
  // The first roll pays 1, since the bonus is set after the scoring; the second pays 1 + 4 = 5,
  // which makes 6.
  FaceWithEffect("Grower", 1).onMoment = [](std::string_view moment, DiceFaceInstance& face) {
    if (moment == "landed") face.SetState<int>(DiceFaceEffect::PERMANENT_COIN_VALUE_BONUS_KEY, 4);
  };
  PlaceLast();
  PlayTurn();
  EXPECT_EQ(score.GetCurrentScore(), 1);
  PlayTurn();
  EXPECT_EQ(score.GetCurrentScore(), 6);
}

}  // namespace
