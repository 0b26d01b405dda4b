/*
 * Compares the score promised before a roll with what the roll pays, and checks how the sum is
 * explained to the player. PreviewRoll works out the landed faces without playing them; the
 * preview system does so while the player chooses a side and refreshes with the frame. The
 * breakdown turns the same results into a tree of points, multipliers and costs. Previews must
 * leave no trace: asking twice gives the same answer and uses up no random numbers.
 */
#include "game/scoring/score_preview_system.h"

#include "engine/base/random.h"
#include "game/faces/amount.h"
#include "game/faces/dice_face_database.h"
#include "game/run/currency_system.h"
#include "game/scoring/dice_result_display_helper.h"
#include "game/scoring/score_breakdown_formatter.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

// Coins that may or may not come.
struct LuckyEffect : TestEffect, IChanceEffect {
  // Decides whether the face's value counts in the preview although the effect depends on chance.
  bool isCertain = false;
  void ResolveChance(DiceFaceInstance&, const DiceRollResult&, RollResults) const override {}
  int GetExpectedValue(const DiceRollResult&, RollResults) const override { return 4; }
  float GetExpectedMultiplier(const DiceRollResult&, RollResults) const override { return 0; }
  bool HasDeterministicValueDespiteChance() const override { return isCertain; }
};

struct ScorePreviewTest : TableFixture {
  ScorePreviewSystem& preview = ScorePreviewSystem::Instance();

  // A frame has to pass first, since the preview picks up changes there.
  int Shown() {
    world.RunFrame(0.01f);
    return preview.GetPreviewScore();
  }
  void PlaceLucky(bool isCertain) {
    auto effect = std::make_unique<LuckyEffect>();
    effect->isCertain = isCertain;
    Face("Lucky", 2).effectData = std::move(effect);
    PlaceLast();
  }
  // Without the colours.
  std::string Tree(bool showDetailed = false) {
    ScorePreview roll = PreviewRoll(CollectLandedFaces());
    std::string text = FormatBreakdown(
        BuildBreakdownData(roll.results, roll.passives, roll.totals.multiplierSum, rotations.GetRotationCost()),
        showDetailed);
    // Cuts out everything from each "<" to the next ">", which leaves the bare text to compare.
    for (size_t from; (from = text.find('<')) != text.npos;) text.erase(from, text.find('>', from) + 1 - from);
    return text;
  }
};

TEST_F(ScorePreviewTest, FollowsWhateverChangesWhileThePlayerChooses) {
  DiceInstanceData& die = AddDie();
  Place(Face("Two", 2), die, 0, true);
  Place(Face("Nine", 9), die, 1);
  Face("Miser", 2).effectData = DiceFaceEffect::Make("PipHarvestEffect");
  PlaceLast();
  turn.Enter(GameState::SelectingFace);
  // The gold Two brings 7 and the Miser 2. With the Nine picked it is 9 + 2 = 11, and 3 pips add 3
  // more through the Miser.
  EXPECT_EQ(Shown(), 9);
  rotations.PickSide(&die, 1);
  EXPECT_EQ(Shown(), 11);
  CurrencySystem::Instance().SetPips(3);
  EXPECT_EQ(Shown(), 14);
  auto& rule = Add<TestRule>();
  rule.allows = [](const DiceFaceInstance& face) { return face.Title() != "Miser"; };
  // Without the forbidden Miser only the Nine is left. Once it is allowed again and the Nine is
  // removed, the Miser's 2 + 3 remain.
  EXPECT_EQ(Shown(), 9);
  rule.allows = nullptr;
  placing.RemoveFace(die, 1);
  EXPECT_EQ(Shown(), 5);
  turn.Enter(GameState::CalculatingResults);
  EXPECT_FALSE(preview.IsPreviewActive());
}

TEST_F(ScorePreviewTest, AFaceCountsOnceItsValueIsCertain) {
  Place(Face("Three", 3));
  PlaceLucky(false);
  // The uncertain face adds nothing, not even its own 2 coins; the certain one below does, which
  // makes 3 + 2 = 5.
  EXPECT_EQ(PreviewRoll(CollectLandedFaces()).finalScore, 3);
  PlaceLucky(true);
  ScorePreview roll = PreviewRoll(CollectLandedFaces());
  EXPECT_EQ(roll.finalScore, 5);
  EXPECT_EQ(DiceResultDisplayHelper::FormatValueText(roll.results[1]), "???");
  EXPECT_EQ(DiceResultDisplayHelper::FormatValueText(roll.results[2]), "$2");
}

TEST(ScoreBreakdown, TellsTheWholeSumInOneLine) {
  ScoreBreakdownData data;
  data.basePoints = 7;
  data.bonuses.resize(1);
  data.bonuses[0].totalBonus = 5;
  data.costs.resize(1);
  data.costs[0].amount = 3;
  data.subtotalBeforeMultiplier = 12;
  // The multiplier is kept without the 1 it is added to, so 2 is shown as 3x: 12 x 3 = 36, and 36
  // - 3 = 33.
  data.totalMultiplier = 2;
  data.afterMultiplier = 36;
  data.finalScore = 33;
  EXPECT_EQ(FormatSummaryLine(data),
            "<color=#CCCCCC>Score: 7 base + 5 bonus = 12 x 3x = 36 - 3 costs = 33 final</color>");
}

TEST_F(ScorePreviewTest, ExplainsTheScoreAsATree) {
  EXPECT_EQ(Tree(), "POINTS\n└─ Base: 0");

  TestEffect& helper = FaceWithEffect("A helper with a long name", 1);
  helper.coins = 2;
  helper.passiveCoins = 1;
  Place(*faces.back());
  Place(*faces.back());
  // Two faces with 2 coins for landing and 1 passive coin each make four entries under one name: 2
  // + 2 + 1 + 1 = 6.
  EXPECT_EQ(Tree(true),
            "POINTS\n├─ Base: 2\n  ├─ A helper with a long name: $1\n  ├─ A helper with a long name: $1\n"
            "└─ A helper w... x4: +6");

  // Two faces with 0.5 each are added up and shown as one +1x.
  helper.multiplier = 0.5f;
  PlaceLucky(false);
  Add<TestRule>().changes[Amount::TurnPrice] = [](int) { return 3; };
  DiceInstanceData* turned = placing.GetAllDice()[0];
  rotations.RecordOriginalLanding(turned, 0);
  // The mark alone brings the cost: the die still shows side 0, so the points above stay as they
  // were.
  rotations.MarkDiceAsRotated(turned);
  EXPECT_EQ(Tree(),
            "POINTS\n├─ Base: 2\n├─ A helper w... x4: +6\n├─ Lucky: Chance for +$4\n\n"
            "MULTIPLIER\n├─ +1x A helper with... x2\n\n"
            "COSTS\n└─ Rotation Cost: -3");
}

TEST_F(ScorePreviewTest, NamesAMultiplierOnceWhenItsChanceIsCertain) {
  Face("Nail", 2).effectData = DiceFaceEffect::Make("LuckyHorseshoeEffect");
  // At 100 percent nothing is left to chance, so the multiplier is listed plainly and no chance
  // line follows.
  PlaceLast()->SetState("currentChancePercent", 100);
  EXPECT_EQ(Tree(), "POINTS\n├─ Base: 2\n\nMULTIPLIER\n└─ +1x Nail");
  // The state belongs to the instance and not to the shared data, so this second Nail starts with
  // its own 10 percent.
  Place(*faces.back());
  EXPECT_EQ(Tree(), "POINTS\n├─ Base: 4\n\nMULTIPLIER\n├─ +1x Nail\n└─ Nail x2: 10% chance for +1x multi each");
}

TEST_F(ScorePreviewTest, PromisesExactlyWhatShippedFacesPay) {
  // A fixed seed makes a failing turn come back in every run.
  Random random(3);
  FaceList shipped = DiceFaceDatabase::Instance().GetAllFaces();
  for (int i = 0; i < 5; ++i) AddDie();
  for (int turn = 0; turn < 200; ++turn) {
    for (DiceInstanceData* die : placing.GetAllDice()) {
      const int side = random.Range(0, DICE_SIDE_COUNT);
      // One side of each die is cleared per turn and filled again three times out of four; the
      // other sides keep their faces, so the dice grow fuller and effects meet in ever new
      // combinations.
      placing.RemoveFace(*die, side);
      if (random.Range(0, 4) > 0)
        Place(*shipped[random.Range(0, static_cast<int>(shipped.size()))], *die, side, random.Range(0, 4) == 0);
      rotations.RecordOriginalLanding(die, random.Range(0, DICE_SIDE_COUNT));
      // The range begins at -1, which is no side, so some dice go without a pick.
      rotations.PickSide(die, random.Range(-1, DICE_SIDE_COUNT));
    }
    const int before = score.GetCurrentScore();
    const ScorePreview preview = PreviewRoll(CollectLandedFaces());
    const int promised = preview.finalScore;
    // Asked a second time, because a preview that changed a face or a counter would give another
    // number.
    EXPECT_EQ(PreviewRoll(CollectLandedFaces()).finalScore, promised);
    // Such a roll can't be promised exactly, so it is left unplayed and the next turn goes on from
    // the same table.
    if (std::ranges::any_of(preview.results, &DiceRollResult::hasUnresolvedChance)) continue;
    PlayTurn();
    ASSERT_EQ(score.GetTurnScore(), promised) << "turn " << turn;
    // Some faces pay once more after the roll.
    ASSERT_GE(score.GetCurrentScore(), before + promised) << "turn " << turn;
  }
}

TEST_F(ScorePreviewTest, AForbiddenFaceCountsAsAnEmptySide) {
  // Goes by the coin value, so it forbids the Nine and leaves the Two alone.
  Add<TestRule>().allows = [](const DiceFaceInstance& face) { return face.FaceData().coinValue != 9; };
  FaceInstancePtr nine = Place(Face("Nine", 9));
  Place(Face("Two", 2));
  EXPECT_EQ(PreviewRoll(CollectLandedFaces()).finalScore, 2);
  PlayTurn();
  EXPECT_EQ(score.GetCurrentScore(), 2);
  // A forbidden face doesn't even count as having landed.
  EXPECT_EQ(nine->TimesLanded(), 0);
}

struct Fickle : TestEffect {
  // Draws a number whenever it is asked for its points, in a preview as much as in a real turn.
  int CalculatePoints(const DiceRollResult&, RollResults) const override { return RulesRandom().Range(1, 100); }
};

TEST_F(ScorePreviewTest, AskingUsesUpNoChance) {
  Face("Fickle", 1).effectData = std::make_unique<Fickle>();
  PlaceLast();
  RulesRandom().Seed(7);
  PreviewRoll(CollectLandedFaces());
  // The next draw must still be the first one after seed 7, or looking at the preview would change
  // how the roll turns out.
  EXPECT_EQ(RulesRandom().Next(), Random(7).Next());
}

}  // namespace
