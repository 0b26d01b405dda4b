#include "game/faces/face_application_system.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/object.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_charged_state_manager.h"

namespace DiceGame {

using Engine::Log::Error;
using Engine::Log::Warning;

namespace {

bool IsSide(int sideIndex) {
  if (sideIndex >= 0 && sideIndex < DICE_SIDE_COUNT) return true;
  Error("[FaceApplicationSystem] Invalid side index: {}. Must be 0-5.", sideIndex);
  return false;
}

bool IsFree(const DiceFaceData& face, const DiceInstanceData& dice, int sideIndex) {
  if (!IsSide(sideIndex)) return false;
  const DiceFaceData* old = dice.GetFaceOnSideIndex(sideIndex);
  if (old)
    Warning(
        "[FaceApplicationSystem] Cannot apply face '{}' to {} side {}: slot is already occupied by '{}'. Use the "
        "removal system to remove faces first.",
        face.title, dice.GetObject().name, sideIndex, old->title);
  return !old;
}

void RefreshLooks() { FaceChargedStateManager::Instance().RefreshAllChargedStates(); }

}  // namespace

bool FaceApplicationSystem::ApplyFaceToDice(const DiceFaceData& face, DiceInstanceData& dice, int sideIndex,
                                            bool isGold) {
  auto instance = std::make_shared<DiceFaceInstance>(face);
  instance->SetGold(isGold && face.canBeGold);
  return ApplyFaceInstanceToDice(std::move(instance), dice, sideIndex);
}

bool FaceApplicationSystem::ApplyFaceInstanceToDice(FaceInstancePtr instance, DiceInstanceData& dice, int sideIndex) {
  if (!instance) {
    Error("[FaceApplicationSystem] Cannot apply face: instance or dice is null!");
    return false;
  }
  if (!IsFree(instance->FaceData(), dice, sideIndex)) return false;
  Put(std::move(instance), dice, sideIndex);
  RefreshLooks();
  return true;
}

void FaceApplicationSystem::Put(FaceInstancePtr instance, DiceInstanceData& dice, int sideIndex) {
  dice.SetFaceOnSide(sideIndex, instance);
  GuardEffect(*instance, "OnApplied", [&] {
    if (instance->Effect()) instance->Effect()->OnApplied(*instance, dice, sideIndex);
  });
  OnFaceApplied.Raise(instance, dice, sideIndex);
}

bool FaceApplicationSystem::ApplyFaceRandomly(const DiceFaceData& face) {
  DiceInstanceData* dice = GetDiceWithMostFreeSides();
  if (!dice) {
    Warning("[FaceApplicationSystem] No dice available to apply face to!");
    return false;
  }
  int side = dice->GetRandomEmptySideIndex();
  if (side < 0) {
    Warning("[FaceApplicationSystem] No empty sides available! Use replace system to apply face.");
    return false;
  }
  return ApplyFaceToDice(face, *dice, side);
}

FaceInstancePtr FaceApplicationSystem::RemoveFace(DiceInstanceData& dice, int sideIndex) {
  FaceInstancePtr face = dice.GetFaceInstanceOnSideIndex(sideIndex);
  if (!face) return nullptr;
  Take(face, dice, sideIndex);
  RefreshLooks();
  return face;
}

void FaceApplicationSystem::Take(const FaceInstancePtr& face, DiceInstanceData& dice, int sideIndex) {
  GuardEffect(*face, "OnRemoved", [&] {
    if (face->Effect()) face->Effect()->OnRemoved(*face, dice, sideIndex);
  });
  // The effect may have put another face there itself.
  if (dice.GetFaceInstanceOnSideIndex(sideIndex) == face) dice.SetFaceOnSide(sideIndex, nullptr);
  OnFaceRemoved.Raise(face, dice, sideIndex);
}

bool FaceApplicationSystem::MoveFace(DiceInstanceData& from, int fromSide, DiceInstanceData& to, int toSide) {
  FaceInstancePtr face = from.GetFaceInstanceOnSideIndex(fromSide);
  if (!face || !IsFree(face->FaceData(), to, toSide)) return false;
  Take(face, from, fromSide);
  // An effect may have filled the place meanwhile.
  const bool isPlaced = IsFree(face->FaceData(), to, toSide);
  Put(std::move(face), isPlaced ? to : from, isPlaced ? toSide : fromSide);
  // Only now: without the face on its way, others would lose their charge for a moment.
  RefreshLooks();
  return isPlaced;
}

bool FaceApplicationSystem::ExchangeFaces(DiceInstanceData& first, int firstSide, DiceInstanceData& second,
                                          int secondSide) {
  if (!IsSide(firstSide) || !IsSide(secondSide)) return false;
  FaceInstancePtr one = first.GetFaceInstanceOnSideIndex(firstSide);
  FaceInstancePtr other = second.GetFaceInstanceOnSideIndex(secondSide);
  first.SetFaceOnSide(firstSide, std::move(other));
  second.SetFaceOnSide(secondSide, std::move(one));
  RefreshLooks();
  return true;
}

void FaceApplicationSystem::ClearDice(DiceInstanceData& dice) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) RemoveFace(dice, side);
}

void FaceApplicationSystem::RegisterDice(DiceInstanceData& dice) {
  UnregisterDice(dice);
  allDice.emplace_back(&dice);
}

void FaceApplicationSystem::UnregisterDice(DiceInstanceData& dice) {
  std::erase_if(allDice, [&](const auto& known) { return !known || known == &dice; });
}

std::vector<DiceInstanceData*> FaceApplicationSystem::GetAllDice() const {
  std::vector<DiceInstanceData*> dice;
  for (const auto& known : allDice)
    if (known) dice.push_back(known.Get());
  return dice;
}

std::vector<FaceInstancePtr> FaceApplicationSystem::GetAllFaces() const {
  std::vector<FaceInstancePtr> faces;
  ForEachPlacedFace(GetAllDice(), [&](const FaceInstancePtr& face, DiceInstanceData&, int) { faces.push_back(face); });
  return faces;
}

DiceInstanceData* FaceApplicationSystem::GetDiceWithMostFreeSides() const {
  std::vector<DiceInstanceData*> best;
  for (DiceInstanceData* dice : GetAllDice()) {
    int lead = best.empty() ? 1 : dice->CountEmptySides() - best[0]->CountEmptySides();
    if (lead > 0) best.clear();
    if (lead >= 0) best.push_back(dice);
  }
  return best.empty() ? nullptr : best[Engine::RulesRandom().Range(0, static_cast<int>(best.size()))];
}

}  // namespace DiceGame
