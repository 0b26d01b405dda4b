/*
 * Watches the bar that shows how much of a debt the coins cover. The first fixture sets coins and
 * debts directly and lets short frames pass, since the bar takes time to fill, to pulse and to
 * come or go. The second one lets landed faces pay, and records what the bar shows while their
 * coins are being counted. Both read the bar's own objects by name: Track, Fill and Progress.
 */
#include "game/ui/table/debt_progress_bar_ui.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/widgets/build.h"
#include "game/faces/amount.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct DebtProgressBarTest : testing::Test {
  World world;
  // Members are built in this order, so the run is in the world before its systems are asked for
  // and before the bar is added.
  TestTurn& turn = AddTestRun(world);
  ScoreSystem& score = ScoreSystem::Instance();
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  Widget& panel = AddWidget(AddCanvas("Canvas"), "Debt", Place::At({0.5f, 1}, {0, -34}, {860, 108}));
  DebtProgressBarUI& bar = panel.GetObject().Add<DebtProgressBarUI>();

  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.01f) world.RunFrame(0.01f);
  }
  // Whether the bar grows for a moment when this many coins are there.
  bool PulsesAt(int coins) {
    const Object& track = *panel.GetObject().FindChild("Track");
    score.SetScore(coins);
    // Looks while the pulse is still on, then waits until it must be over, so that the next call
    // starts from rest.
    Wait(0.1f);
    const bool isLarger = track.LocalScale().x > 1;
    Wait(0.5f);
    return isLarger;
  }
  // The bar, then its layers.
  std::vector<float> Fills() {
    std::vector<float> fills;
    // The order of the children decides which number belongs to which layer.
    for (Image* image : panel.GetObject().GetAllInChildren<Image>())
      if (image->GetObject().name == "Fill") fills.push_back(image->Fill());
    return fills;
  }
};

TEST_F(DebtProgressBarTest, CoinsBeyondTheDebtFillOneLayerAfterTheOther) {
  shark.SetCurrentLoanAmount(100);
  // The bar holds the debt, and a layer above it holds half as much. With a debt of 100, 220 coins
  // fill the bar with 100, two layers with 50 each and the next with 20 of 50, which is 0.4. The
  // last case goes back down, so the layers must empty too.
  const std::vector<std::pair<int, std::vector<float>>> cases = {
      {50, {0.5f, 0, 0, 0, 0, 0, 0, 0}}, {100, {1, 0, 0, 0, 0, 0, 0, 0}},    {220, {1, 1, 1, 0.4f, 0, 0, 0, 0}},
      {9999, {1, 1, 1, 1, 1, 1, 1, 1}},  {25, {0.25f, 0, 0, 0, 0, 0, 0, 0}},
  };
  for (const auto& [coins, expected] : cases) {
    score.SetScore(coins);
    Wait(0.5f);
    const std::vector<float> fills = Fills();
    ASSERT_EQ(fills.size(), expected.size());
    for (size_t i = 0; i < fills.size(); ++i) EXPECT_NEAR(fills[i], expected[i], 0.001f) << coins << ", layer " << i;
  }
}

TEST_F(DebtProgressBarTest, CelebratesEachDebtOnceAlsoThoseThatBeganWhileItWasHidden) {
  shark.GoToDebt(1, 1);
  // One coin doesn't cover the debt, 1000 do, and 1001 cover it no more than before, so only the
  // middle call pulses.
  EXPECT_FALSE(PulsesAt(1));
  EXPECT_TRUE(PulsesAt(1000));
  EXPECT_FALSE(PulsesAt(1001));
  bar.Hide();
  Wait(0.5f);
  // Coins and debt change while the bar is hidden. It must still take this for a new debt and
  // celebrate again at 1000.
  score.SetScore(0);
  shark.GoToDebt(1, 2);
  bar.Show();
  Wait(0.5f);
  EXPECT_TRUE(PulsesAt(1000));
}

TEST_F(DebtProgressBarTest, ShowsTheRoundsThatADebtGrantsBeforeItRuns) {
  shark.StartNewTableInEndlessMode();
  shark.StartDeferredDebt();
  shark.AddExtraRounds(1);
  Wait(0.1f);
  // Taken from the terms of the run, plus the one extra round, so the test holds when the terms
  // change.
  const std::string shown = fmt::format("{} rounds remaining", RunTerms::Instance().roundsToPayLoan + 1);
  EXPECT_THAT(VisibleTexts(), testing::Contains(shown));
  // The text must survive a hide and a show without any new event from the shark.
  bar.Hide();
  Wait(0.5f);
  bar.Show();
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), testing::Contains(shown));
}

TEST_F(DebtProgressBarTest, ComesBackWithWhatHappenedMeanwhile) {
  // Kept before the first hide. A show that is cut short must not leave the panel at a place
  // halfway.
  const Vec2 place = panel.AnchoredPosition();
  bar.Hide();
  Wait(0.5f);
  EXPECT_FALSE(panel.GetObject().IsActive());
  shark.SetCurrentLoanAmount(100);
  score.SetScore(75);
  bar.Show();
  // Cut short, and shown again.
  Wait(0.1f);
  bar.Hide();
  Wait(0.1f);
  bar.Show();
  Wait(0.5f);
  EXPECT_TRUE(panel.GetObject().IsActive());
  EXPECT_EQ(panel.AnchoredPosition(), place);
  // 75 of 100 coins, both set while the bar was away.
  EXPECT_NEAR(Fills()[0], 0.75f, 0.001f);
}

struct CountedRoll : TableFixture {
  SoundManager& sounds = Add<SoundManager>();
  Widget& panel = AddWidget(AddCanvas("Canvas"), "Debt", Place::At({0.5f, 1}, {0, -34}, {860, 108}));
  DebtProgressBarUI& bar = panel.GetObject().Add<DebtProgressBarUI>();
  std::vector<std::string> shown;
  bool wasCelebrated = false;

  // Everything that the bar shows until all coins have come.
  void CountAndWatch() {
    processor.ProcessEffectsSequentially(CollectLandedFaces());
    const Object& track = *panel.GetObject().FindChild("Track");
    const auto texts = track.GetAllInChildren<Label>();
    const Label& figures = **std::ranges::find(texts, "Progress", [](Label* text) { return text->GetObject().name; });
    // 250 frames of 0.01 s, so 2.5 s have to be enough for all coins to come.
    for (int frame = 0; frame < 250; ++frame) {
      world.RunFrame(0.01f);
      // Keeps a text only when it differs from the one before, so the list is the course of the
      // count.
      if (shown.empty() || shown.back() != figures.Text()) shown.push_back(figures.Text());
      wasCelebrated |= track.LocalScale().x > 1;
    }
  }
};

TEST_F(CountedRoll, FillsTheBarFaceByFaceAndIsHeardOnce) {
  LoanSharkSystem::Instance().SetCurrentLoanAmount(10);
  // The sum goes from 2 over 2 to 11. The face without coins adds no step, and the last one covers
  // the debt of 10.
  for (const int coins : {2, 0, 9}) Place(Face("Face", coins));
  CountAndWatch();
  EXPECT_THAT(shown, testing::IsSupersetOf({"$2 / $10", "$11 / $10"}));
  EXPECT_EQ(shown.back(), "$11 / $10");
  EXPECT_TRUE(wasCelebrated);
  // Counts the voices that have this clip: one sound for the whole roll, not one for a face.
  EXPECT_EQ(std::ranges::count(sounds.Voices(), sounds.scoreIncreaseSound, &Voice::GetClip), 1);
}

TEST_F(CountedRoll, ADebtThatOnlySeemedCoveredIsNotCelebrated) {
  LoanSharkSystem::Instance().SetCurrentLoanAmount(10);
  DiceInstanceData& die = AddDie();
  Place(Face("Twelve", 12), die, 2);
  Place(Face("One", 1));
  // The die landed on side 0 and is then turned to side 2, so the turn has its price.
  rotations.RecordOriginalLanding(&die, 0);
  rotations.PickSide(&die, 2);
  // Whatever the price was, it is 20 now. Twelve coins seem to cover the debt of 10 for a while,
  // but all 13 don't pay for the turn, and the bar ends at $0.
  Add<TestRule>().changes[Amount::TurnPrice] = [](int) { return 20; };
  CountAndWatch();
  EXPECT_THAT(shown, testing::Contains("$12 / $10"));
  EXPECT_EQ(shown.back(), "$0 / $10");
  EXPECT_FALSE(wasCelebrated);
  EXPECT_EQ(std::ranges::count(sounds.Voices(), sounds.scoreIncreaseSound, &Voice::GetClip), 0);
}

}  // namespace
