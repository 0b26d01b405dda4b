/*
 * Fills dice up to a fixed number of faces: it counts what a die carries, draws common faces and
 * puts them on empty sides one at a time.
 */
#include "game/flow/starting_faces.h"

#include "engine/base/log.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {
constexpr int FacesOnEachDie = 2;

void TopUp(DiceInstanceData& die) {
  // A die with three faces gives 2 - 3 = -1, so the loop doesn't start and nothing is taken off.
  int missing = FacesOnEachDie - (DICE_SIDE_COUNT - die.CountEmptySides());
  for (; missing > 0; --missing) {
    const DiceFaceData* drawn = DiceFaceDatabase::Instance().GetRandomFace(FaceRarity::Common);
    if (!drawn) {
      Engine::Log::Warning("No common faces found in database! Cannot apply starting faces.");
      return;
    }
    FaceApplicationSystem::Instance().ApplyFaceToDice(*drawn, die, die.GetRandomEmptySideIndex());
  }
}
}  // namespace

void ApplyStartingFaces() {
  for (DiceInstanceData* die : FaceApplicationSystem::Instance().GetAllDice()) TopUp(*die);
}

}  // namespace DiceGame
