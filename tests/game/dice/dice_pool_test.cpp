/*
 * Checks that dice and materials which are used again carry nothing over from their earlier use.
 * The dice tests change a die at the table, call InitializeDice, which hands the same objects out
 * again, and then compare them with a new die. The pools outlive a single use, so the tests look
 * at addresses and counts to be sure that something really was reused.
 */
#include "game/dice/dice_pool.h"

#include <gtest/gtest.h>

#include "game/dice/dice_face_renderer.h"
#include "game/dice/material_pool.h"
#include "game/faces/face_application_system.h"
#include "game/selection/dice_face_highlighter.h"
#include "tests/game/dice/dice_table.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(DicePool, AUsedDieKnowsNothingOfItsLastRun) {
  const DiceFaceData face;
  DiceTable table;
  table.Roll();
  DiceInstanceData& die = *table.dice->GetAllDiceData()[0];
  auto& look = *die.GetObject().GetInChildren<DiceFaceRenderer>();
  // Taken before anything is added to the die, as the measure for the cleaned one later.
  const size_t partsWhenNew = look.GetObject().Children().size();
  DiceFaceHighlighter& lights = *table.world.Find<DiceFaceHighlighter>();
  // From here on the die gets a trace of each kind: a face, a selected side, a hovered side, a
  // lock and another look.
  FaceApplicationSystem::Instance().ApplyFaceToDice(face, die, 2);
  lights.SetSelected({&die, 2}, true);
  lights.Hover({&die, 1}, false);
  look.SetLocked(3, true);
  look.SetLook({.body = DiceGame::Look::Shark});
  table.Run(1);

  table.dice->InitializeDice();
  table.Run(1);
  // Stops the test if another die comes first, because the checks below would then say nothing
  // about reuse.
  ASSERT_EQ(table.dice->GetAllDiceData()[0], &die);
  EXPECT_EQ(DicePool::Instance().GetTotalCount(), 3u);
  EXPECT_EQ(die.GetDiceId(), 1);
  EXPECT_EQ(die.CountEmptySides(), DICE_SIDE_COUNT);
  EXPECT_EQ(look.GetObject().Children().size(), partsWhenNew);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    EXPECT_EQ(look.GetMaterialForSide(side).GetColor("_BaseColor"), look.RestingGround(side));
    EXPECT_EQ(look.GetMaterialForSide(side).GetColor("_EmissionColor"), look.RestingGlow(side));
  }
  table.Roll();
  EXPECT_EQ(table.sides.size(), 3u);
}

TEST(DicePool, ADieThatWasBeingCarriedBackTakesPartInTheNextRun) {
  DiceTable table;
  table.Roll();
  DiceController& die = *table.dice->GetAllDiceData()[0]->Get<DiceController>();
  die.GetObject().SetPosition({9, 0.5f, 9});
  table.zone->ManuallyCorrectDice(die);
  // Stops while the die is still being carried. Its body is switched off during that time and has
  // to be on again for the next throw.
  table.Run(0.2f);
  ASSERT_FALSE(die.GetBody().IsActive()) << "it is on its way";
  table.dice->InitializeDice();
  EXPECT_LT(table.Roll(), 9);
  EXPECT_TRUE(die.GetBody().IsActive());
}

TEST(DicePool, MoreThanItHoldsAreDestroyed) {
  World world;
  DicePool& pool = DicePool::Instance();
  pool.maxPoolSize = 2;
  // The pool keeps two of the three and destroys the last. The frame that follows comes before the
  // counting.
  pool.Prewarm(3);
  world.RunFrame(0);
  EXPECT_EQ(pool.GetPoolSize(), 2u);
  EXPECT_EQ(pool.GetTotalCount(), 2u);
  pool.Get();
  EXPECT_EQ(pool.GetPoolSize(), 1u);
  // One reuse beside three creations gives 1 / (3 + 1) = 25%. Total still counts the die that was
  // handed out.
  EXPECT_EQ(pool.GetStatistics(), "Pooled: 1, Total: 2, Created: 3, Reused: 1, Returned: 2, Reuse Rate: 25.0%");
}

TEST(MaterialPool, AMaterialComesBackByItselfAndIsAsNew) {
  // The pool is shared by the whole program, so materials left by earlier tests would spoil the
  // counts.
  MaterialPool::Clear();
  MaterialRef glass = MaterialPool::Get(Surface::Unlit, {1, 0, 0, 1});
  glass->SetColor("_EmissionColor", {1, 1, 1, 1});
  // Kept only to compare addresses. Dropping the last reference on the next line sends the
  // material back to the pool.
  const Material* used = glass.get();
  glass = nullptr;
  EXPECT_EQ(MaterialPool::GetPoolSize(), 1u);
  const MaterialRef ivory = MaterialPool::Get(Surface::Polished, {1, 1, 0.9f, 1});
  EXPECT_EQ(ivory.get(), used);
  EXPECT_EQ(ivory->GetSurface(), Surface::Polished);
  EXPECT_EQ(ivory->GetColor("_EmissionColor"), Color(0, 0, 0, 1));
  EXPECT_EQ(MaterialPool::GetPoolSize(), 0u);
}

}  // namespace
