/*
 * Keeps what happened to one face: counters, flags, named values and its place on a die.
 * DiceInstanceData sets the place through SetParent, and IsPlaced asks that die back, since the
 * stored side alone may be out of date.
 */
#include "game/faces/dice_face_instance.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

DiceFaceInstance::DiceFaceInstance(const DiceFaceData& data) : DiceFaceInstance(data, Engine::NewGuid()) {}

// Only the address of the definition is kept, so `data` must outlive the instance.
DiceFaceInstance::DiceFaceInstance(const DiceFaceData& data, std::string id)
    : instanceID(std::move(id)), faceData(&data) {}

bool DiceFaceInstance::IsPlaced() const {
  return parentDice && parentDice->GetFaceInstanceOnSideIndex(sideIndex).get() == this;
}

void DiceFaceInstance::RecordLanded() {
  ++timesLanded;
  ++consecutiveLands;
}

void DiceFaceInstance::RecordNotLanded() {
  ++timesNotLanded;
  consecutiveLands = 0;
}

void DiceFaceInstance::IncrementUse() { SetUses(currentUses + 1); }

// A maximum of 0 keeps the uses at 0; a negative one would break std::clamp's precondition.
void DiceFaceInstance::SetUses(int uses) { currentUses = std::clamp(uses, 0, MaxUses()); }

bool DiceFaceInstance::SetCharged(bool charged) { return std::exchange(isCharged, charged) != charged; }

void DiceFaceInstance::CopyCustomStateFrom(const DiceFaceInstance& other) {
  isProtected = other.isProtected;
  // Keys that only this face has survive the copy.
  for (const auto& [key, value] : other.customState) {
    if (std::any* found = FindState(key))
      *found = value;
    else
      customState.emplace_back(key, value);
  }
}

void DiceFaceInstance::ResetState() {
  isCharged = isMarkedToBreak = isProtected = false;
  successor = nullptr;
  turnsOnDice = timesLanded = timesNotLanded = consecutiveLands = currentUses = 0;
  // The permanent coin bonus and the charges go too, as both are named values.
  customState.clear();
}

std::shared_ptr<DiceFaceInstance> DiceFaceInstance::Clone() const {
  // The clone gets a new identifier from the constructor.
  return std::make_shared<DiceFaceInstance>(*faceData);
}

void DiceFaceInstance::SetParent(DiceInstanceData* die, int side) {
  parentDice = die;
  sideIndex = side;
}

std::any* DiceFaceInstance::FindState(std::string_view key) {
  for (auto& [name, value] : customState)
    if (name == key) return &value;
  return nullptr;
}

void DiceFaceInstance::ReportWrongType(std::string_view key) const {
  Engine::Log::Error("[DiceFaceInstance] {}: \"{}\" holds a value of another type", Title(), key);
}

}  // namespace DiceGame
