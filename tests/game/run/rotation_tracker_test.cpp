/*
 * Follows one die through a turn: the side it landed on, the side picked for it, and the mark that
 * it was turned. A pick counts as a pending rotation only if it differs from the landing.
 */
#include "game/run/rotation_tracker.h"

#include <gtest/gtest.h>

#include "game/faces/dice_instance_data.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(RotationTracker, KnowsWhatLandedByItself) {
  World world;
  AddTestRun(world);
  auto& tracker = RotationTracker::Instance();
  DiceInstanceData* die = &world.Create("die").Add<DiceInstanceData>();
  EXPECT_FALSE(tracker.DidDiceLandOnFaceNaturally(die, 2));
  tracker.RecordOriginalLanding(die, 2);
  EXPECT_TRUE(tracker.DidDiceLandOnFaceNaturally(die, 2));
  EXPECT_FALSE(tracker.DidDiceLandOnFaceNaturally(die, 4));

  tracker.PickSide(die, 2);
  EXPECT_FALSE(tracker.WillDiceBeRotated(die));
  tracker.PickSide(die, 4);
  EXPECT_TRUE(tracker.WillDiceBeRotated(die));
  // The total includes the pending turn from side 2 to 4; the count of rotated dice waits for the
  // mark.
  EXPECT_EQ(tracker.GetTotalRotationCount(), 1);
  EXPECT_EQ(tracker.GetRotatedDiceCount(), 0);

  tracker.PickSide(die, RotationTracker::NoSide);
  tracker.MarkDiceAsRotated(die);
  EXPECT_TRUE(tracker.WasDiceRotated(die));
  // Being turned doesn't rewrite the landing: side 2 remains the natural one.
  EXPECT_TRUE(tracker.DidDiceLandOnFaceNaturally(die, 2));
  tracker.ResetForNewTurn();
  EXPECT_EQ(tracker.GetTotalRotationCount(), 0);
}

}  // namespace
