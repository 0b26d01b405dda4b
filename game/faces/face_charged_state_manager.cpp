/*
 * Walks the faces on the registered dice, lets each effect decide whether its face looks charged,
 * and passes on real changes only.
 */
#include "game/faces/face_charged_state_manager.h"

#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

void FaceChargedStateManager::RefreshAllChargedStates() {
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(), [&](const FaceInstancePtr& face, DiceInstanceData&,
                                                                        int) {
    // A face without an effect keeps the look it has.
    if (face->Effect())
      GuardEffect(*face, "ShouldBeCharged", [&] { UpdateChargedState(face, face->Effect()->ShouldBeCharged(*face)); });
  });
}

bool FaceChargedStateManager::UpdateChargedState(const FaceInstancePtr& instance, bool shouldBeCharged) {
  // False means the look was the same already, so neither event is raised.
  if (!instance->SetCharged(shouldBeCharged)) return false;
  if (DiceInstanceData* die = instance->ParentDice()) die->OnSideChanged.Raise(instance->SideIndex());
  OnChargedStateChanged.Raise(instance, shouldBeCharged);
  return true;
}

}  // namespace DiceGame
