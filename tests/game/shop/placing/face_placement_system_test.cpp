/*
 * Places, moves and removes faces on two dice and checks both the sides and the purse after each
 * step. Each test starts with 10 pips, one face on side 0 of the first die and another face not
 * yet placed. Faces are compared by pointer, so a copy with the same data wouldn't do.
 */
#include "game/shop/placing/face_placement_system.h"

#include <gtest/gtest.h>

#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {
namespace {

using Source = FacePlacementSystem::SourceContext;

// The order of the members matters, as they are initialised from top to bottom: the run is added
// before the systems are fetched, the world exists before the dice, and data before the faces made
// from it.
struct PlacingByHand : testing::Test {
  Engine::World world;
  TestTurn& turn = AddTestRun(world);
  FacePlacementSystem& placing = FacePlacementSystem::Instance();
  CurrencySystem& purse = CurrencySystem::Instance();
  DiceInstanceData& a = AddDie("a");
  DiceInstanceData& b = AddDie("b");
  DiceFaceData data;
  FaceInstancePtr old = MakeFace(), fresh = MakeFace();
  std::vector<Source> cancelled;

  PlacingByHand() {
    FaceApplicationSystem::Instance().ApplyFaceInstanceToDice(old, a, 0);
    purse.SetPips(10);
    placing.OnPlacementCancelled.Subscribe(&placing, [this](Source source) { cancelled.push_back(source); });
  }
  DiceInstanceData& AddDie(std::string name) {
    auto& die = world.Create(name).Add<DiceInstanceData>();
    FaceApplicationSystem::Instance().RegisterDice(die);
    return die;
  }
  FaceInstancePtr MakeFace() const { return std::make_shared<DiceFaceInstance>(data); }
};

TEST_F(PlacingByHand, ARewardCanBeTakenBackJustAfterItHasLanded) {
  // The price is paid before the placement starts; the 3 passed to StartPlacement is what Undo
  // gives back, from 7 to 10 pips.
  purse.SpendPips(3);
  ASSERT_TRUE(placing.StartPlacement(fresh, Source::BackRoom, 3));
  ASSERT_TRUE(placing.PlaceFace(a, 0));
  EXPECT_EQ(a.GetFaceInstanceOnSideIndex(0), fresh);
  EXPECT_TRUE(placing.Undo());
  EXPECT_EQ(a.GetFaceInstanceOnSideIndex(0), old) << "what it has replaced is back";
  EXPECT_EQ(purse.GetCurrentPips(), 10);
  EXPECT_EQ(cancelled, std::vector{Source::BackRoom});
  // Only one step is remembered, and it has been used up.
  EXPECT_FALSE(placing.Undo());
}

TEST_F(PlacingByHand, AMoveCostsOnlyWhenTheFaceLandsElsewhere) {
  ASSERT_TRUE(placing.StartMove(a, 0));
  // A move costs 2 pips as soon as it starts. They come back if the face lands where it was or the
  // move is cancelled.
  EXPECT_EQ(purse.GetCurrentPips(), 8);
  EXPECT_TRUE(placing.PlaceFace(a, 0));
  EXPECT_EQ(purse.GetCurrentPips(), 10);
  ASSERT_TRUE(placing.StartMove(a, 0));
  placing.CancelPlacement();
  EXPECT_EQ(purse.GetCurrentPips(), 10);
  ASSERT_TRUE(placing.StartMove(a, 0));
  EXPECT_TRUE(placing.PlaceFace(b, 5));
  EXPECT_EQ(purse.GetCurrentPips(), 8);
  EXPECT_EQ(b.GetFaceInstanceOnSideIndex(5), old);
  EXPECT_FALSE(a.HasCustomFaceOnSide(0));
  // A move that has landed elsewhere is final, unlike a placed reward or a removal.
  EXPECT_FALSE(placing.CanUndo());
}

TEST_F(PlacingByHand, ARemovedFaceComesBackAsItself) {
  old->SetGold(true);
  ASSERT_TRUE(placing.RemoveFace(a, 0));
  EXPECT_EQ(purse.GetCurrentPips(), 8);
  EXPECT_TRUE(placing.Undo());
  EXPECT_EQ(a.GetFaceInstanceOnSideIndex(0), old);
  EXPECT_EQ(purse.GetCurrentPips(), 10);
  // One pip less than a move or a removal costs, so both are refused and the face stays.
  purse.SetPips(1);
  EXPECT_FALSE(placing.RemoveFace(a, 0));
  EXPECT_FALSE(placing.StartMove(a, 0));
  EXPECT_EQ(a.GetFaceInstanceOnSideIndex(0), old);
}

TEST_F(PlacingByHand, LockedSidesAndFacesStayAsTheyAre) {
  TestRule& rule = world.Create("Lock").Add<TestRule>();
  // Two separate locks: side 1 is closed whatever it holds, and the old face is refused wherever
  // it lies.
  rule.lockedSide = 1;
  rule.allows = [this](const DiceFaceInstance& face) { return &face != old.get(); };
  placing.StartPlacement(fresh, Source::Shop);
  EXPECT_FALSE(placing.PlaceFace(b, 1)) << "an empty side of a locked die";
  EXPECT_FALSE(placing.PlaceFace(a, 0)) << "a locked face";
  // A refused side doesn't end the placement; the face stays pending until it is placed or
  // cancelled.
  EXPECT_EQ(placing.GetPendingInstance(), fresh);
  placing.CancelPlacement();
  EXPECT_FALSE(placing.StartMove(a, 0));
  EXPECT_FALSE(placing.RemoveFace(a, 0));
  // Refused moves and removals take no pips.
  EXPECT_EQ(purse.GetCurrentPips(), 10);
}

}  // namespace
}  // namespace DiceGame
