/*
 * Follows a face placement from its start until the turn goes on, in a run that steps frames
 * without a picture. PlacingAReward enters the shop state by hand and starts a placement there;
 * its tests place the face, then check state, undo and purse around the short wait that follows.
 * The last test moves a face that already sits on a die and cuts the move off with a change of
 * state.
 */
#include "game/flow/placement_flow.h"

#include <gtest/gtest.h>

#include "game/dice/dice_roll_system.h"
#include "game/faces/dice_face_database.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using enum GameState;

namespace {

using Source = FacePlacementSystem::SourceContext;

// A face from the back room is on its way to the dice.
struct PlacingAReward : testing::Test {
  PaperRun run;
  FacePlacementSystem& placing = FacePlacementSystem::Instance();
  DiceInstanceData* die = nullptr;
  int side = -1;

  PlacingAReward() {
    run.WaitFor(SelectingFace);
    // From here on only Wait may step the run, because WaitFor also skips shops before each frame.
    GameStateManager::Instance().TransitionToState(ShopOpen);
    die = DiceRollSystem::Instance().GetAllDiceData()[0];
    side = die->GetRandomEmptySideIndex();
    placing.StartPlacement(std::make_shared<DiceFaceInstance>(*DiceFaceDatabase::Instance().GetAllFaces()[0]),
                           Source::BackRoom, 3);
    // With an empty purse, the 3 pips found after Undo can only be the 3 handed to StartPlacement.
    CurrencySystem::Instance().SetPips(0);
  }
};

TEST_F(PlacingAReward, TheTableFollowsOnceItWasSeen) {
  EXPECT_EQ(run.State(), FacePlacement);
  placing.PlaceFace(*die, side);
  run.Wait(0.4f);
  EXPECT_EQ(run.State(), FacePlacement);
  EXPECT_TRUE(placing.CanUndo());
  // 0.4 and 0.12 make about 0.52 seconds, so the screen closes between these two checks, and the
  // chance to undo ends with it.
  run.Wait(0.12f);
  EXPECT_EQ(run.State(), TableUI);
  EXPECT_FALSE(placing.CanUndo());
}

TEST_F(PlacingAReward, TakenBackWhileTheScreenIsAboutToCloseItLeavesAtOnce) {
  placing.PlaceFace(*die, side);
  run.Wait(0.4f);
  placing.Undo();
  EXPECT_EQ(run.State(), TableUI);
  EXPECT_FALSE(die->HasCustomFaceOnSide(side));
  EXPECT_EQ(CurrencySystem::Instance().GetCurrentPips(), 3);
}

TEST(MovingAFace, EndsWhenTheTurnGoesOn) {
  PaperRun run;
  run.WaitFor(SelectingFace);
  auto& turn = GameStateManager::Instance();
  auto& placing = FacePlacementSystem::Instance();
  turn.TransitionToState(ShopOpen);
  CurrencySystem::Instance().SetPips(5);
  const FaceInstancePtr face = FaceApplicationSystem::Instance().GetAllFaces()[0];
  ASSERT_TRUE(placing.StartMove(*face->ParentDice(), face->SideIndex()));
  turn.TransitionToState(Rolling);
  EXPECT_FALSE(placing.IsPlacementActive());
  EXPECT_EQ(CurrencySystem::Instance().GetCurrentPips(), 5);
}

}  // namespace
