/*
 * Checks the mode in which the player marks dice on the table and throws only those again. The
 * fixture brings a run to its first settled roll, gives it the price of one reroll and adds a
 * camera, so that Click can reach a die through the mouse. The same click chooses a face outside
 * the mode and marks a die within it, so the tests watch both systems: marks and choices must not
 * leak into each other, whether the mode ends by a throw, by escape or by handing in.
 */
#include "game/flow/selective_dice_reroll_system.h"

#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/mesh_renderer.h"
#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_roll_system.h"
#include "game/selection/dice_face_selection_system.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using namespace Engine;
using enum GameState;

namespace {

// A first roll lies on the table, and the player has pips to throw again.
struct SelectiveReroll : testing::Test {
  PaperRun run;
  SelectiveDiceRerollSystem& reroll = SelectiveDiceRerollSystem::Instance();
  DiceFaceSelectionSystem& selection = DiceFaceSelectionSystem::Instance();
  std::vector<DiceInstanceData*> dice;

  SelectiveReroll() {
    run.WaitFor(SelectingFace);
    // Enough for one reroll and no more, so the purse is empty after a throw and a single spent
    // pip brings a refusal.
    CurrencySystem::Instance().SetPips(2);
    dice = DiceRollSystem::Instance().GetAllDiceData();
    Object& eyes = run.world.Create("Camera");
    // Looks straight down from a height of 20, so a die's position on the screen is a point on the
    // die.
    eyes.SetPose({0, 20, 0}, LookAlong({0, -1, 0}, {0, 0, 1}));
    camera = &eyes.Add<Camera>();
  }
  // Turns the die's place in the world into a screen point and feeds a move, a press and a release
  // there. The input takes effect only while frames run, hence the wait.
  void Click(const DiceInstanceData& die) {
    const Vec2 point(camera->WorldToScreen(die.GetObject().Position()));
    for (auto kind : {Feed::Kind::Move, Feed::Kind::Press, Feed::Kind::Release})
      Input::Current().Add({kind, kind == Feed::Kind::Move ? "" : "<Mouse>/leftButton", point});
    run.Wait(0.1f);
  }
  // Sides of this die with a light around them.
  int LitSides(const DiceInstanceData& die) {
    // Gives the rims a second to reach their final visibility before they are counted.
    run.Wait(1);
    const Object& picture = die.GetObject().GetInChildren<DiceFaceRenderer>(true)->GetObject();
    return static_cast<int>(std::ranges::count_if(
        picture.Children(), [](const Object* rim) { return rim->Get<MeshRenderer>()->isVisible; }));
  }
  Camera* camera = nullptr;
};

TEST_F(SelectiveReroll, ThrowsOnlyTheMarkedDiceAndTheirChoiceBeginsAnew) {
  // One side further than the present choice, wrapping from the last side to the first. The choice
  // then differs from what the roll gave, so the test can tell whether it was kept.
  const int chosen = (selection.GetSelectedSideIndex(*dice[0]) + 1) % DICE_SIDE_COUNT;
  selection.SelectFace(*dice[0], chosen);
  selection.SelectFace(*dice[1], (selection.GetSelectedSideIndex(*dice[1]) + 1) % DICE_SIDE_COUNT);
  reroll.BeginSelectionMode();
  Click(*dice[0]);
  Click(*dice[1]);
  // A second click on the same die takes its mark away, which leaves only die 1 marked.
  Click(*dice[0]);
  EXPECT_EQ(reroll.SelectedDiceCount(), 1);
  EXPECT_EQ(selection.GetSelectedSideIndex(*dice[0]), chosen) << "a click marks a die, and chooses no face";
  std::vector<bool> isChoosing;
  reroll.OnStateChanged.Subscribe(&reroll,
                                  [&](SelectiveRerollState) { isChoosing.push_back(selection.IsSelectionEnabled()); });
  const Vec3 place = dice[0]->GetObject().Position();
  EXPECT_TRUE(reroll.ConfirmReroll());
  EXPECT_FALSE(reroll.IsInSelectionMode());
  // One change is told, and choosing must already be off when it is.
  EXPECT_THAT(isChoosing, testing::ElementsAre(false)) << "or Continue would show for a moment";
  // More than 8 from the middle of the table, measured before another frame runs.
  EXPECT_GT(glm::distance(dice[1]->GetObject().Position(), Vec3(0)), 8) << "it flies in from outside";
  EXPECT_EQ(dice[0]->GetObject().Position(), place);
  EXPECT_EQ(CurrencySystem::Instance().GetCurrentPips(), 0);
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  EXPECT_EQ(selection.GetSelectedSideIndex(*dice[0]), chosen);
  // Both dice had been turned by hand. Die 0 stayed and keeps its turn; die 1 flew, so its turn is
  // gone.
  EXPECT_EQ(selection.GetActualRotationCount(), 1) << "what was thrown counts as it lies";
}

TEST_F(SelectiveReroll, WithNothingMarkedAllDiceFly) {
  reroll.BeginSelectionMode();
  EXPECT_TRUE(reroll.ConfirmReroll());
  for (DiceInstanceData* die : dice) EXPECT_GT(glm::distance(die->GetObject().Position(), Vec3(0)), 8);
}

TEST_F(SelectiveReroll, EscapeLeavesTheChoiceAloneAndARefusalKeepsTheRoll) {
  int pauses = 0;
  InputAction pause({"<Keyboard>/escape"});
  // Listens to the same key as the mode does. The mode must keep escape to itself, or leaving it
  // would pause the game as well.
  pause.performed.Subscribe(&reroll, [&] { ++pauses; });
  pause.Enable();
  const int chosen = (selection.GetSelectedSideIndex(*dice[1]) + 1) % DICE_SIDE_COUNT;
  selection.SelectFace(*dice[1], chosen);
  selection.DeselectDice(*dice[2]);
  for (int die : {1, 2}) EXPECT_EQ(LitSides(*dice[die]), 1);
  reroll.BeginSelectionMode();
  for (int die : {1, 2}) EXPECT_EQ(LitSides(*dice[die]), 0) << "it would look like a die that is marked";
  reroll.ToggleDiceSelection(*dice[1]);
  // A marked die is lit on all its sides, which sets it apart from the one light of a choice.
  EXPECT_EQ(LitSides(*dice[1]), DICE_SIDE_COUNT);
  run.Press("escape");
  run.Wait(0.1f);
  EXPECT_FALSE(reroll.IsInSelectionMode());
  EXPECT_EQ(pauses, 0);
  for (int die : {1, 2}) EXPECT_EQ(LitSides(*dice[die]), 1);
  EXPECT_EQ(selection.GetSelectedSideIndex(*dice[1]), chosen);
  Click(*dice[0]);
  EXPECT_FALSE(selection.IsDiceSelected(*dice[0])) << "clicks choose faces again";

  // Leaves 1 pip of the 2 a reroll costs, so confirming is refused, and roll, choice and purse
  // must stay as they are.
  CurrencySystem::Instance().SpendPips(1);
  reroll.BeginSelectionMode();
  EXPECT_FALSE(reroll.ConfirmReroll());
  EXPECT_EQ(run.State(), SelectingFace);
  EXPECT_EQ(selection.GetSelectedSideIndex(*dice[1]), chosen);
  EXPECT_EQ(CurrencySystem::Instance().GetCurrentPips(), 1);
}

TEST_F(SelectiveReroll, DiceThatAreHandedInCantBeThrownAgain) {
  reroll.BeginSelectionMode();
  selection.SubmitSelections();
  EXPECT_FALSE(reroll.IsInSelectionMode());
  reroll.BeginSelectionMode();
  EXPECT_FALSE(reroll.IsInSelectionMode());
}

}  // namespace
