#include "game/faces/chance_effect.h"

#include "game/faces/dice_face_instance.h"

namespace DiceGame {

const IChanceEffect* IChanceEffect::Of(const DiceFaceData* face) {
  return face ? dynamic_cast<const IChanceEffect*>(face->GetEffect()) : nullptr;
}

bool IChanceEffect::IsOpen(const DiceFaceInstance* instance) {
  const IChanceEffect* chance = instance ? Of(&instance->FaceData()) : nullptr;
  return chance && !chance->IsChanceResolved(*instance);
}

}  // namespace DiceGame
