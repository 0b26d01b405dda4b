/*
 * Places, moves, exchanges and removes faces on two dice and checks what their effects are told.
 * The fixture's effect writes each call into a shared list, so a test can compare the whole
 * sequence, including calls that must not happen. Charged looks are checked through the manager's
 * and the die's events.
 */
#include "game/faces/face_application_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/objects/world.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_charged_state_manager.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Placing : testing::Test {
  // Writes down what it is told.
  struct Diary : DiceFaceEffect {
    // Refers to the fixture's list, which lets the const hooks append to it.
    std::vector<std::string>& lines;
    bool isCharged = false;
    bool fails = false;
    explicit Diary(std::vector<std::string>& lines) : lines(lines) {}
    // Writes the line before it throws, so a failing call is recorded too. The line holds the
    // word, the die's name and the side, as in "on a.2".
    void Write(std::string_view what, DiceInstanceData& die, int side) const {
      lines.push_back(fmt::format("{} {}.{}", what, die.GetObject().name, side));
      if (fails) throw std::runtime_error("pen broken");
    }
    void OnApplied(DiceFaceInstance&, DiceInstanceData& die, int side) const override { Write("on", die, side); }
    void OnRemoved(DiceFaceInstance&, DiceInstanceData& die, int side) const override { Write("off", die, side); }
    bool ShouldBeCharged(const DiceFaceInstance&) const override { return isCharged; }
  };

  Placing() {
    face.title = "Diary";
    // The face takes over the effect, so the plain pointer is kept first to let tests change its
    // flags. It is valid as long as the face keeps this effect.
    auto effect = std::make_unique<Diary>(lines);
    diary = effect.get();
    face.effectData = std::move(effect);
    Engine::Log::Take();
  }
  // Registering makes the die one that random placing can choose.
  DiceInstanceData& AddDie(std::string name) {
    auto& die = world.Create(name).Add<DiceInstanceData>();
    placing.RegisterDice(die);
    return die;
  }

  Engine::World world;
  // The order of these members matters: the run is set up before the placing system is asked for,
  // and AddDie needs both world and placing to make the dice.
  TestTurn& turn = AddTestRun(world);
  FaceApplicationSystem& placing = FaceApplicationSystem::Instance();
  DiceInstanceData& a = AddDie("a");
  DiceInstanceData& b = AddDie("b");
  std::vector<std::string> lines;
  Diary* diary;
  DiceFaceData face;
};

// A move carries the same instance over and is told as a removal and then a placing. Removing from
// an empty side returns null and tells nobody.
TEST_F(Placing, EffectsHearOfEveryPlacingMovingAndRemoving) {
  EXPECT_TRUE(placing.ApplyFaceToDice(face, a, 2));
  FaceInstancePtr instance = a.GetFaceInstanceOnSideIndex(2);
  EXPECT_TRUE(placing.MoveFace(a, 2, b, 5));
  EXPECT_EQ(b.GetFaceInstanceOnSideIndex(5), instance);
  EXPECT_EQ(instance->ParentDice(), &b);
  EXPECT_EQ(placing.RemoveFace(b, 5), instance);
  EXPECT_EQ(placing.RemoveFace(b, 5), nullptr);
  EXPECT_EQ(a.CountEmptySides() + b.CountEmptySides(), 12);
  EXPECT_THAT(lines, ElementsAre("on a.2", "off a.2", "on b.5", "off b.5"));
}

TEST_F(Placing, MovingAFaceLeavesTheOthersCharged) {
  // Charged as long as its fellow is there.
  struct Loyal : DiceFaceEffect {
    FaceApplicationSystem& placing;
    explicit Loyal(FaceApplicationSystem& placing) : placing(placing) {}
    bool ShouldBeCharged(const DiceFaceInstance&) const override {
      // Counts the faces on all dice, so a refresh halfway through a move, with the moving face on
      // neither die, would find just one and take the charge away.
      int faces = 0;
      ForEachPlacedFace(placing.GetAllDice(), [&](const FaceInstancePtr&, DiceInstanceData&, int) { ++faces; });
      return faces > 1;
    }
  };
  auto& charges = FaceChargedStateManager::Instance();
  DiceFaceData loyal;
  loyal.effectData = std::make_unique<Loyal>(placing);
  placing.ApplyFaceToDice(loyal, a, 0);
  placing.ApplyFaceToDice(face, a, 1);
  int changes = 0;
  // Subscribed after both placings, so that the charge gained with the second face isn't counted.
  charges.OnChargedStateChanged.Subscribe(&charges, [&](const FaceInstancePtr&, bool) { ++changes; });
  EXPECT_TRUE(placing.MoveFace(a, 1, b, 1));
  EXPECT_EQ(changes, 0);
  EXPECT_TRUE(a.GetFaceInstanceOnSideIndex(0)->IsCharged());
}

// The two instances trade places and learn their new die and side, but the effects hear nothing.
// An empty side may take part, so this also moves a face silently. Sides run from 0 to 5, so 6 is
// refused.
TEST_F(Placing, AnExchangeIsNeitherARemovalNorAPlacing) {
  placing.ApplyFaceToDice(face, a, 0);
  placing.ApplyFaceToDice(face, b, 1);
  FaceInstancePtr first = a.GetFaceInstanceOnSideIndex(0), second = b.GetFaceInstanceOnSideIndex(1);
  // Drops the two lines of the placings above.
  lines.clear();
  EXPECT_TRUE(placing.ExchangeFaces(a, 0, b, 1));
  EXPECT_EQ(b.GetFaceInstanceOnSideIndex(1), first);
  EXPECT_EQ(first->ParentDice(), &b);
  EXPECT_EQ(second->SideIndex(), 0);
  EXPECT_TRUE(placing.ExchangeFaces(a, 0, a, 5)) << "with an empty side";
  EXPECT_EQ(a.GetFaceInstanceOnSideIndex(5), second);
  EXPECT_FALSE(a.HasCustomFaceOnSide(0));
  EXPECT_FALSE(placing.ExchangeFaces(a, 5, b, 6));
  EXPECT_THAT(Engine::Log::Take().back().text, HasSubstr("Invalid side index: 6"));
  EXPECT_THAT(lines, ElementsAre());
}

// The target is checked before anything is taken away: the refused move leaves the face on a and
// writes no "off a.0".
TEST_F(Placing, NeverOverwritesAFace) {
  placing.ApplyFaceToDice(face, a, 0);
  placing.ApplyFaceToDice(face, b, 0);
  FaceInstancePtr old = b.GetFaceInstanceOnSideIndex(0);
  EXPECT_FALSE(placing.ApplyFaceToDice(face, b, 0));
  EXPECT_FALSE(placing.MoveFace(a, 0, b, 0));
  EXPECT_FALSE(placing.ApplyFaceToDice(face, a, 6));
  EXPECT_FALSE(placing.ApplyFaceToDice(face, a, -1));
  EXPECT_EQ(b.GetFaceInstanceOnSideIndex(0), old);
  EXPECT_TRUE(a.HasCustomFaceOnSide(0));
  EXPECT_THAT(lines, ElementsAre("on a.0", "on b.0"));
  EXPECT_THAT(Engine::Log::Take()[0].text, HasSubstr("slot is already occupied by 'Diary'"));
}

// What an effect throws is caught and logged, and the face is still placed or removed.
TEST_F(Placing, AFaultyEffectDoesntStopIt) {
  diary->fails = true;
  EXPECT_TRUE(placing.ApplyFaceToDice(face, a, 0));
  EXPECT_TRUE(placing.RemoveFace(a, 0));
  EXPECT_FALSE(a.HasCustomFaceOnSide(0));
  EXPECT_EQ(Engine::Log::Take()[0].text, "[EffectProcessor] Error in OnApplied for Diary: pen broken");
}

// Asking for gold isn't refused for a face that can't be gold; it is placed plain.
TEST_F(Placing, OnlyFacesThatMayBeGoldBecomeGold) {
  placing.ApplyFaceToDice(face, a, 0, true);
  EXPECT_FALSE(a.GetFaceInstanceOnSideIndex(0)->IsGold());
  face.canBeGold = true;
  placing.ApplyFaceToDice(face, a, 1, true);
  EXPECT_TRUE(a.GetFaceInstanceOnSideIndex(1)->IsGold());
}

// a has 2 empty sides and b has 6. The first four faces all go to b, which at 6, 5, 4 and 3 is
// emptier than a each time. Then 2 + 2 sides are left for four more, and the next finds none.
TEST_F(Placing, AtRandomFillsTheEmptiestDieFirst) {
  for (int side = 0; side < 4; ++side) placing.ApplyFaceToDice(face, a, side);
  for (int i = 0; i < 4; ++i) placing.ApplyFaceRandomly(face);
  EXPECT_EQ(b.CountEmptySides(), 2);
  for (int i = 0; i < 4; ++i) EXPECT_TRUE(placing.ApplyFaceRandomly(face));
  EXPECT_FALSE(placing.ApplyFaceRandomly(face));
  placing.UnregisterDice(a);
  placing.UnregisterDice(b);
  EXPECT_FALSE(placing.ApplyFaceRandomly(face));
}

TEST_F(Placing, ChargedLooksFollowTheEffectAndAreToldOnce) {
  auto& charges = FaceChargedStateManager::Instance();
  int told = 0, painted = 0;
  charges.OnChargedStateChanged.Subscribe(&charges, [&](const FaceInstancePtr&, bool) { ++told; });
  placing.ApplyFaceToDice(face, a, 3);
  // Subscribed after the placing, so that only the repaint for the charge is counted.
  a.OnSideChanged.Subscribe(&a, [&](int side) { painted += side == 3; });
  diary->isCharged = true;
  charges.RefreshAllChargedStates();
  // The second refresh finds nothing changed and must stay silent.
  charges.RefreshAllChargedStates();
  EXPECT_TRUE(a.GetFaceInstanceOnSideIndex(3)->IsCharged());
  EXPECT_EQ(told, 1);
  EXPECT_EQ(painted, 1);
}

// Only the direction counts, not the length, hence the factor of 3. A vector between two axes or
// without length belongs to no side and gives -1.
TEST_F(Placing, SidesAreFoundByTheirDirection) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    EXPECT_EQ(a.GetSideIndexFromVector(a.GetSideVector(side) * 3.0f), side);
  EXPECT_EQ(a.GetSideIndexFromVector({0, 0.7f, 0.7f}), -1);
  EXPECT_EQ(a.GetSideIndexFromVector({0, 0, 0}), -1);
}

}  // namespace
}  // namespace DiceGame
