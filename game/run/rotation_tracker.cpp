#include "game/run/rotation_tracker.h"

#include <algorithm>

#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/run/run_rule.h"

namespace DiceGame {

namespace {

bool IsSide(int sideIndex) { return sideIndex >= 0 && sideIndex < DICE_SIDE_COUNT; }

}  // namespace

void RotationTracker::Activated() {
  DiceRollSystem::Instance().OnDiceLanded.SubscribeWhileActive(
      this, [this](DiceInstanceData& die, int side) { RecordOriginalLanding(&die, side); });
}

void RotationTracker::ResetForNewTurn() {
  turns.clear();
  OnPicksChanged.Raise();
}

void RotationTracker::RecordOriginalLanding(DiceInstanceData* die, int sideIndex) {
  if (!die || !IsSide(sideIndex)) return;
  Turn& turn = Of(die);
  turn.fallen = sideIndex;
  turn.picked = NoSide;
}

void RotationTracker::PickSide(DiceInstanceData* die, int sideIndex) {
  if (!die) return;
  Of(die).picked = IsSide(sideIndex) ? sideIndex : NoSide;
  OnPicksChanged.Raise();
}

void RotationTracker::MarkDiceAsRotated(DiceInstanceData* die) {
  if (!die) return;
  Of(die).isRotated = true;
  OnPicksChanged.Raise();
}

int RotationTracker::GetPickedSide(const DiceInstanceData* die) const {
  const Turn* turn = Find(die);
  return turn ? turn->picked : NoSide;
}

bool RotationTracker::WasDiceRotated(const DiceInstanceData* die) const {
  const Turn* turn = Find(die);
  return turn && turn->isRotated;
}

bool RotationTracker::WillDiceBeRotated(const DiceInstanceData* die) const {
  const Turn* turn = Find(die);
  return turn && turn->WillBeRotated();
}

int RotationTracker::GetTotalRotationCount() const {
  return static_cast<int>(std::ranges::count_if(turns, &Turn::WillBeRotated));
}

int RotationTracker::GetRotationCost() const { return GetTotalRotationCount() * Ruled(Amount::TurnPrice, 0); }

std::vector<DiceInstanceData*> RotationTracker::GetRotatedDiceList() const {
  std::vector<DiceInstanceData*> rotated;
  for (const Turn& turn : turns)
    if (turn.isRotated && turn.dice) rotated.push_back(turn.dice.Get());
  return rotated;
}

bool RotationTracker::DidDiceLandOnFaceNaturally(const DiceInstanceData* die, int sideIndex) const {
  const Turn* turn = Find(die);
  return turn && turn->fallen != NoSide && turn->fallen == sideIndex;
}

bool RotationTracker::Turn::WillBeRotated() const {
  if (!dice) return false;
  return isRotated || (picked != NoSide && fallen != NoSide && picked != fallen);
}

const RotationTracker::Turn* RotationTracker::Find(const DiceInstanceData* die) const {
  if (!die) return nullptr;
  auto found = std::ranges::find_if(turns, [die](const Turn& turn) { return turn.dice == die; });
  return found == turns.end() ? nullptr : &*found;
}

RotationTracker::Turn& RotationTracker::Of(DiceInstanceData* die) {
  if (const Turn* turn = Find(die)) return const_cast<Turn&>(*turn);
  return turns.emplace_back(Turn{die});
}

}  // namespace DiceGame
