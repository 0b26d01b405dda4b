/*
 * Works out the lock mark of each die side anew in every late frame.
 */
#include "game/tricks/face_lock_overlay.h"

#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_roll_system.h"
#include "game/run/run_rule.h"

namespace DiceGame {

namespace {

bool IsLocked(const DiceInstanceData& die, int side) {
  const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(side);
  // A face on the side decides by being hidden; an empty side is locked when nothing may be placed
  // there.
  return face ? IsFaceHidden(*face) : !MayPlace(die, side);
}

}  // namespace

void FaceLockOverlay::LateFrame() {
  for (const DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData()) {
    auto* faces = die->GetObject().GetInChildren<DiceFaceRenderer>(true);
    // The null test in the condition skips dice without a renderer.
    for (int side = 0; faces && side < DICE_SIDE_COUNT; ++side) faces->SetLocked(side, IsLocked(*die, side));
  }
}

}  // namespace DiceGame
