/*
 * Holds one die's faces by side index and turns indexes, directions and random draws into sides.
 * Lookups by index pass through IsSide, so a wrong index yields nothing or a zero vector. A side's
 * face changes through SetFaceOnSide, which also tells the listeners of OnSideChanged.
 */
#include "game/faces/dice_instance_data.h"

#include "engine/base/log.h"
#include "engine/base/random.h"

namespace DiceGame {

using Engine::Vec3;

namespace {
bool IsSide(int index) { return index >= 0 && index < DICE_SIDE_COUNT; }
}  // namespace

FaceInstancePtr DiceInstanceData::GetFaceInstanceOnSideIndex(int sideIndex) const {
  return IsSide(sideIndex) ? sides[sideIndex] : nullptr;
}

const DiceFaceData* DiceInstanceData::GetFaceOnSideIndex(int sideIndex) const {
  FaceInstancePtr instance = GetFaceInstanceOnSideIndex(sideIndex);
  return instance ? &instance->FaceData() : nullptr;
}

int DiceInstanceData::CountEmptySides() const {
  return static_cast<int>(std::count(sides.begin(), sides.end(), nullptr));
}

int DiceInstanceData::GetRandomEmptySideIndex() const {
  int empty = CountEmptySides();
  if (empty == 0) return -1;
  // The draw counts empty sides to pass over. With sides 1, 4 and 5 empty and a draw of 1, side 1
  // is skipped and side 4 is returned.
  int skipped = Engine::RulesRandom().Range(0, empty);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (!sides[side] && skipped-- == 0) return side;
  return -1;
}

int DiceInstanceData::GetSideIndexFromVector(Vec3 localUpVector) const {
  Vec3 direction = Engine::Normalized(localUpVector);
  // The directions are at least 90 degrees apart, so no more than one can pass 0.99, and the order
  // of the search doesn't matter.
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (glm::dot(direction, STANDARD_SIDES[side]) > 0.99f) return side;
  Engine::Log::Warning("[DiceInstanceData] Could not find side index for vector ({}, {}, {})", localUpVector.x,
                       localUpVector.y, localUpVector.z);
  return -1;
}

Vec3 DiceInstanceData::GetSideVector(int sideIndex) const {
  return IsSide(sideIndex) ? STANDARD_SIDES[sideIndex] : Vec3(0);
}

void DiceInstanceData::SetDiceId(int id) {
  // Setting the same number again is silent; a different one is logged but still taken.
  if (HasDiceId() && diceId != id)
    Engine::Log::Warning("[DiceInstanceData] Dice ID already set to {}. Overwriting with {}. This should not happen!",
                         diceId, id);
  diceId = id;
}

void DiceInstanceData::Forget() {
  // Going through SetFaceOnSide raises OnSideChanged for all six sides, empty ones too, while the
  // die still has its old number.
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) SetFaceOnSide(side, nullptr);
  diceId = -1;
}

// The index isn't checked here, so callers must do that first. The event comes last, so listeners
// already find the new face and its parent in place.
void DiceInstanceData::SetFaceOnSide(int sideIndex, FaceInstancePtr instance) {
  if (instance) instance->SetParent(this, sideIndex);
  sides[sideIndex] = std::move(instance);
  OnSideChanged.Raise(sideIndex);
}

}  // namespace DiceGame
