#include "game/tricks/locked_die.h"

#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

bool IsFree(const DiceInstanceData* dice) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (MayPlace(*dice, side)) return true;
  return false;
}

}  // namespace

std::string LockedDie::GetLocked() const {
  if (!lockedDice) return "";
  std::string faces;
  for (const FaceInstancePtr& face : lockedDice->GetAllFaceInstances())
    if (face) faces += (faces.empty() ? "" : ", ") + face->FaceData().title;
  return faces.empty() ? "a blank die" : "the die with " + faces;
}

// The dice may have been changed since it was prepared, or while it lasts.
void LockedDie::Activated() {
  Choose();
  DiceRollSystem::Instance().OnRollStarted.SubscribeWhileActive(this, &LockedDie::Choose);
}

void LockedDie::Choose() {
  const Engine::Ref<const DiceInstanceData> before = std::exchange(lockedDice, {});
  std::vector<DiceInstanceData*> free = FaceApplicationSystem::Instance().GetAllDice();
  std::erase_if(free, [](const DiceInstanceData* dice) { return !IsFree(dice); });
  if (free.size() < 2) return;
  const bool canKeep = std::ranges::find(free, before.Get()) != free.end();
  lockedDice = canKeep ? before : free[Engine::RulesRandom().Range(0, static_cast<int>(free.size()))];
}

}  // namespace DiceGame
