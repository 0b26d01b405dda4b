/*
 * Plays pointing, clicking, refusing and handing in on the dice of the choosing fixture. The
 * results are watched through the chosen sides, the events of the selection and the light of the
 * rims around the sides. Clicks close together count as one, so tests wait where a second click is
 * meant to be a new one. A side of -1 means that nothing is chosen.
 */
#include "game/selection/dice_face_selection_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/widgets/build.h"
#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_result_reader.h"
#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/selection/choosing_fixture.h"

using namespace DiceGame;
using namespace Engine;
using testing::ElementsAre;

namespace {

struct Choosing : testing::Test, ChoosingTable {
  std::vector<int> changes;
  int submits = 0;

  Choosing() {
    selection.OnFaceSelectionChanged.Subscribe(&selection, [this](DiceInstanceData*, int s) { changes.push_back(s); });
    selection.OnSelectionsSubmitted.Subscribe(&selection, [this] { ++submits; });
  }
  // The alpha of the side's rim, or 0 if there is no rim or it isn't visible, so dark and missing
  // count alike.
  float RimStrength(int die, int side) const {
    const Object& picture = laid[die]->GetObject().GetInChildren<DiceFaceRenderer>()->GetObject();
    const Object* object = picture.FindChild(fmt::format("Rim {}", side));
    const auto* rim = object ? object->Get<MeshRenderer>() : nullptr;
    return rim && rim->isVisible ? rim->materials[0]->GetColor("_BaseColor").a : 0;
  }
};

TEST_F(Choosing, BeginsWithTheSidesThatLieUpExceptWhereADieLeans) {
  EXPECT_THAT(Chosen(), ElementsAre(UpSide, UpSide, UpSide));
  EXPECT_EQ(selection.GetActualRotationCount(), 0);
  // At 45 degrees two sides point up equally, so neither is taken; the choice is read anew when
  // selection is enabled again.
  laid[1]->GetObject().SetRotation(FromEuler({45, 0, 0}));
  selection.EnableSelection(true);
  EXPECT_THAT(Chosen(), ElementsAre(UpSide, -1, UpSide));
}

TEST_F(Choosing, APointerJustBesideADieMeansItsNearestSide) {
  // The lower edge of the side that looks at the player, and then a little below it.
  const Vec2 edge(camera.WorldToScreen(laid[1]->GetObject().Position() + Vec3(0, -0.5f, -0.5f)));
  // 6 pixels below the edge still mean the front side, 40 mean no die at all.
  for (auto [distance, isMeant] : {std::pair(6, true), {40, false}}) {
    Input::Current().Add({Feed::Kind::Move, "", edge - Vec2(0, distance)});
    Frame();
    const DiceSide& pointed = DicePointer::Instance().GetPointed();
    EXPECT_EQ(pointed, isMeant ? DiceSide(laid[1], FrontSide) : DiceSide()) << distance;
  }
}

TEST_F(Choosing, AClickAnswersInTheSameFrame) {
  PointAt(0, FrontSide);
  const float hint = RimStrength(0, FrontSide);
  EXPECT_GT(hint, 0) << "a light touch shows which side is meant";
  // No release is needed: the choice changes on the press, and one frame later the rim is brighter
  // than the hint.
  Press();
  EXPECT_THAT(Chosen(), ElementsAre(FrontSide, UpSide, UpSide));
  EXPECT_THAT(changes, ElementsAre(FrontSide));
  Frame();
  EXPECT_GT(RimStrength(0, FrontSide), hint);
}

TEST_F(Choosing, AClickOnTheChosenSideTakesItBackButADoubleClickDoesnt) {
  Click(2, FrontSide);
  // Comes too soon after the first and is swallowed as its double; otherwise it would take the
  // choice back.
  Click(2, FrontSide);
  EXPECT_THAT(changes, ElementsAre(FrontSide));
  Wait(0.5f);
  // After the pause it is a click of its own. Taking back leaves -1, not the side that lies up.
  Click(2, FrontSide);
  EXPECT_THAT(changes, ElementsAre(FrontSide, -1));
  EXPECT_THAT(Chosen(), ElementsAre(UpSide, UpSide, -1));
}

TEST_F(Choosing, ADoubleClickStaysOneOverASlowFrame) {
  Click(2, FrontSide);
  // Nobody has seen it go by.
  Send(Feed::Kind::Press), world.RunFrame(2);
  Release();
  EXPECT_THAT(changes, ElementsAre(FrontSide));
}

TEST_F(Choosing, WhoClicksOnAndOnWhileTheDiceFlyTurnsNone) {
  selection.EnableSelection(false);
  // Chooses nothing, but starts the time in which the next press counts as its double.
  Click(1, FrontSide);
  selection.EnableSelection(true);
  changes.clear();
  Press(), Release();
  EXPECT_THAT(changes, ElementsAre());
  Wait(0.6f);
  Press(), Release();
  EXPECT_THAT(changes, ElementsAre(FrontSide));
}

TEST_F(Choosing, AfterATapOnAControlTheDieBehindItIsntPointedAt) {
  auto tap = [this](Feed::Kind kind) {
    const Vec2 point(camera.WorldToScreen(laid[0]->GetObject().Position()));
    Input::Current().Add({kind, "<Touchscreen>/primaryTouch/tap", point});
    Frame();
  };
  // Fills the screen, so the first tap lands on it, although die 0 lies behind the same point.
  Image& control = AddWidget<Image>(AddCanvas("Canvas"), "Control", Place::Fill());
  tap(Feed::Kind::Press);
  tap(Feed::Kind::Release);
  control.GetObject().SetActive(false);
  Wait(0.1f);
  EXPECT_FALSE(DicePointer::Instance().GetPointed());
  tap(Feed::Kind::Press);
  tap(Feed::Kind::Release);
  EXPECT_EQ(DicePointer::Instance().GetPointed().dice, laid[0]) << "what was touched is, for its tooltip";
}

TEST_F(Choosing, ClicksOnTheInterfaceAndInAPauseNeverReachTheDice) {
  Image& cover = AddWidget<Image>(AddCanvas("Canvas"), "Cover", Place::Fill());
  Click(0, FrontSide);
  cover.GetObject().SetActive(false);
  world.SetTimeScale(0);
  Click(0, FrontSide);
  EXPECT_FALSE(selection.SubmitSelections());
  EXPECT_THAT(changes, ElementsAre());
  world.SetTimeScale(1);
  Click(0, FrontSide);
  EXPECT_THAT(changes, ElementsAre(FrontSide));
}

TEST_F(Choosing, QuickClickingLeavesNoTraceOnADie) {
  // Up, front, front, and so on, in frames too short for the rims to fade. The last click, i = 20,
  // is on the front side.
  for (int i = 0; i < 21; ++i) Click(0, i % 3 == 0 ? UpSide : FrontSide);
  selection.DeselectDice(*laid[0]);
  PointAt(2, UpSide);
  Wait(1);
  EXPECT_GT(RimStrength(0, UpSide), 0) << "without a choice a die counts as it lies, and shows it";
  EXPECT_EQ(RimStrength(0, FrontSide), 0);
}

TEST_F(Choosing, HandingInTurnsTheDiceOnceAndNothingGetsInBetween) {
  const Vec3 place = laid[0]->GetObject().Position();
  std::vector<std::pair<int, int>> turns;
  selection.OnFaceRotated.Subscribe(&selection, [&](DiceInstanceData&, int a, int b) { turns.emplace_back(a, b); });
  selection.SelectFace(*laid[0], FrontSide);
  // Die 2 has no choice and isn't turned, so OnFaceRotated comes for dice 0 and 1 only.
  selection.DeselectDice(*laid[2]);
  EXPECT_TRUE(selection.SubmitSelections());
  // The dice are still turning, so a second handing in is refused and the click that follows
  // changes nothing.
  EXPECT_FALSE(selection.SubmitSelections());
  Click(1, FrontSide);
  EXPECT_EQ(submits, 0);
  Wait(1);
  EXPECT_EQ(submits, 1);
  // Die 1 keeps its side and is reported first; only die 0 really turns, and only it is listed as
  // rotated.
  EXPECT_THAT(turns, ElementsAre(std::pair(UpSide, UpSide), std::pair(UpSide, FrontSide)));
  EXPECT_EQ(DiceResultReader::DetectSideIndex(laid[0]->GetObject(), 0.999f), FrontSide);
  EXPECT_LT(glm::distance(laid[0]->GetObject().Position(), place), 0.01f);
  EXPECT_THAT(RotationTracker::Instance().GetRotatedDiceList(), ElementsAre(laid[0]));

  // Whoever scores the roll asks after the choosing has ended.
  selection.EnableSelection(false);
  EXPECT_EQ(selection.GetLastSubmittedSideIndex(*laid[0]), FrontSide);
  EXPECT_EQ(selection.GetLastSubmittedSideIndex(*laid[2]), -1);
}

TEST_F(Choosing, WithNothingToTurnTheRollIsHandedInAtOnce) {
  for (DiceInstanceData* die : laid) selection.DeselectDice(*die);
  // No frame runs before the check, so the event comes from within this call.
  EXPECT_TRUE(selection.SubmitSelections());
  EXPECT_EQ(submits, 1);
}

TEST_F(Choosing, LeavingWithoutHandingInForgetsTheChoice) {
  selection.SelectFace(*laid[0], FrontSide);
  selection.EnableSelection(false);
  EXPECT_THAT(Chosen(), ElementsAre(-1, -1, -1));
}

TEST_F(Choosing, ARefusedChoiceChangesNothingAndSaysWhy) {
  auto& rule = world.Create("Rule").Add<TestRule>();
  std::string reason;
  selection.OnSelectionRefused.Subscribe(
      &selection, [&](DiceInstanceData&, const SelectionValidationResult& refusal) { reason = refusal.message; });
  // Static, so that it outlives the world, which ends only after the test body.
  static const DiceFaceData face;
  FaceApplicationSystem::Instance().ApplyFaceToDice(face, *laid[0], FrontSide);
  FaceInstancePtr forbidden = laid[0]->GetFaceInstanceOnSideIndex(FrontSide);
  // Refuses this one instance, compared by its address and not by what is on it.
  rule.allows = [&](const DiceFaceInstance& asked) { return &asked != forbidden.get(); };
  Click(0, FrontSide);
  EXPECT_EQ(reason, "Face has already been used this round");
  rule.hides = true;
  Click(0, FrontSide);
  EXPECT_EQ(reason, "This face is locked and cannot be used");
  selection.config.hasQuietRefusals = true;
  reason.clear();
  Click(0, FrontSide);
  EXPECT_EQ(reason, "");
  EXPECT_THAT(Chosen(), ElementsAre(UpSide, UpSide, UpSide));

  rule.changes[Amount::Turns] = [](int) { return 1; };
  rule.reason = "One is enough";
  // It has no say in this.
  world.Create("Rule").Add<TestRule>().reason = "Never";
  Click(1, FrontSide);
  Click(2, FrontSide);
  // Die 1 has used up the one turn, so die 2 is refused. Quiet refusals are still on, yet this one
  // is told.
  EXPECT_EQ(reason, "One is enough");
  EXPECT_TRUE(selection.SelectFace(*laid[1], LeftSide).IsValid()) << "another side takes the place of the first";
  EXPECT_TRUE(selection.SelectFace(*laid[2], UpSide).IsValid()) << "what lies up needs no turning";
  EXPECT_THAT(Chosen(), ElementsAre(UpSide, LeftSide, UpSide));
  // Sides run from 0 to 5.
  EXPECT_FALSE(selection.SelectFace(*laid[0], 6).IsValid());
}

}  // namespace
