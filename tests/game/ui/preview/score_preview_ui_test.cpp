/*
 * Places faces on dice, lets the world run in small steps and reads the texts on the screen as a
 * player would. The first tests enter the face selection and look at the preview panel, which
 * follows the dice by itself. The last one starts the processing of the landed faces and watches
 * the running tally instead.
 */
#include "game/ui/preview/score_preview_ui.h"

#include "engine/widgets/build.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/ui/preview/sequential_processing_ui.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

// Three uses; each landing counts.
struct WearingEffect : TestEffect {
  bool UsesUsesSystem() const override { return true; }
  int GetMaxUses() const override { return 3; }
  std::string GetBreakdownText(const DiceRollResult&, RollResults) const override { return "Wears out"; }
};

// The base class is built first, so the world and its systems exist when these members ask for
// them.
struct ScorePreviewUITest : TableFixture {
  ScorePreviewSystem& preview = ScorePreviewSystem::Instance();
  SelectiveDiceRerollSystem& rerolls = world.Create("Rerolls").Add<SelectiveDiceRerollSystem>();
  ScorePreviewUI& panel = AddWidget(AddCanvas("Canvas"), "Preview", Place::Fill()).GetObject().Add<ScorePreviewUI>();

  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.01f) world.RunFrame(0.01f);
  }
  static bool Sees(std::string_view text) {
    // Finds a part of a text as well, so "+$3" would also be seen in "+$30".
    return std::ranges::any_of(VisibleTexts(),
                               [&](const std::string& shown) { return shown.find(text) != shown.npos; });
  }
};

TEST_F(ScorePreviewUITest, CountsUpTheUsesThatTheTurnWillAdd) {
  Face("Pick", 2).effectData = std::make_unique<WearingEffect>();
  // One of three uses is gone, hence one full dot; the coming landing makes it two, 1/3 → 2/3.
  PlaceLast()->SetUses(1);
  turn.Enter(GameState::SelectingFace);
  Wait(0.1f);
  EXPECT_TRUE(Sees("●○○"));
  EXPECT_TRUE(Sees("Wears out") && Sees("Will gain +1 use (1/3 → 2/3)") && !Sees("Pick"));
  Wait(0.3f);
  EXPECT_TRUE(Sees("●●○"));
  preview.ForceRecalculate();
  EXPECT_TRUE(Sees("●●○")) << "what has been counted isn't counted again";
}

TEST_F(ScorePreviewUITest, AddsUpWhatFacesOfOneKindPayUnseen) {
  FaceWithEffect("Well", 0).passiveCoins = 3;
  // Two dice with 3 coins each must show as one +$6, not as +$3 twice. The other face keeps its
  // own +$4.
  for (int i = 0; i < 2; ++i) Place(*faces.back(), AddDie(), 1);
  FaceWithEffect("Spring", 0).passiveCoins = 4;
  Place(*faces.back(), AddDie(), 1);
  turn.Enter(GameState::SelectingFace);
  Wait(0.1f);
  EXPECT_TRUE(Sees("+$6") && Sees("+$4") && !Sees("+$3"));
}

TEST_F(ScorePreviewUITest, NamesTheNewReasonWhenTheTotalsStayTheSame) {
  // One die carries both faces, on sides 0 and 1, and both pay 2. Picking the other side changes
  // the reason but no total, so a panel that compares totals alone would keep the old name.
  DiceInstanceData& die = AddDie();
  FaceWithEffect("Twin", 1).coins = 2;
  Place(*faces.back(), die, 0);
  FaceWithEffect("Cat", 1).coins = 2;
  Place(*faces.back(), die, 1);
  turn.Enter(GameState::SelectingFace);
  Wait(0.1f);
  EXPECT_TRUE(Sees("Twin: +2"));
  rotations.PickSide(&die, 1);
  Wait(0.01f);
  EXPECT_TRUE(Sees("Cat: +2") && !Sees("Twin"));
}

struct SequentialProcessingUITest : ScorePreviewUITest {
  SequentialProcessingUI& tally =
      AddWidget(AddCanvas("Tally"), "Tally", Place::Fill()).GetObject().Add<SequentialProcessingUI>();
};

TEST_F(SequentialProcessingUITest, NumbersNeverPassTheirValueAndStandStillBeforeTheyGo) {
  // With 90 coins and a multiplier of 5 the tally has to end at 90 and 6.
  FaceWithEffect("Lens", 90).multiplier = 5;
  PlaceLast();
  processor.ProcessEffectsSequentially(CollectLandedFaces());
  float seenRight = 0;
  for (float time = 0; time < 4; time += 0.01f) {
    world.RunFrame(0.01f);
    // Values just above the goals, which a number that swings past its end would show.
    for (const char* tooMuch : {"6.1", "6.2", "6.3", "91", "92"}) EXPECT_FALSE(Sees(tooMuch)) << tooMuch;
    // Whole texts are compared here, and both must stand at once. The time is summed over all
    // frames, so 0.3 s means about thirty of them.
    if (std::ranges::count(VisibleTexts(), "6") && std::ranges::count(VisibleTexts(), "90")) seenRight += 0.01f;
  }
  EXPECT_GE(seenRight, 0.3f);
}

}  // namespace
