/*
 * Puts faces on dice, takes them off, moves and swaps them, and keeps the list of registered dice.
 * Placing and removing run through Put and Take, which change the side, run the face's effect
 * under a guard and raise an event. The public methods check the place beforehand and refresh the
 * charged looks afterwards. Random placement chooses among the registered dice.
 */
#include "game/faces/face_application_system.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/object.h"
#include "game/faces/dice_face_effect.h"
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

// A wrong index and an occupied side are both logged here, so callers needn't report the refusal
// again.
bool IsFree(const DiceFaceData& face, const DiceInstanceData& die, int sideIndex) {
  if (!IsSide(sideIndex)) return false;
  const DiceFaceData* old = die.GetFaceOnSideIndex(sideIndex);
  if (old)
    Warning(
        "[FaceApplicationSystem] Cannot apply face '{}' to {} side {}: slot is already occupied by '{}'. Use the "
        "removal system to remove faces first.",
        face.title, die.GetObject().name, sideIndex, old->title);
  return !old;
}

void RefreshLooks() { FaceChargedStateManager::Instance().RefreshAllChargedStates(); }

}  // namespace

bool FaceApplicationSystem::ApplyFaceToDice(const DiceFaceData& face, DiceInstanceData& die, int sideIndex,
                                            bool isGold) {
  auto instance = std::make_shared<DiceFaceInstance>(face);
  // A request for gold is dropped silently when the face can't be gold; the face is still placed.
  instance->SetGold(isGold && face.canBeGold);
  return ApplyFaceInstanceToDice(std::move(instance), die, sideIndex);
}

bool FaceApplicationSystem::ApplyFaceInstanceToDice(FaceInstancePtr instance, DiceInstanceData& die, int sideIndex) {
  if (!instance) {
    Error("[FaceApplicationSystem] Cannot apply face: instance or dice is null!");
    return false;
  }
  // This must come before Put, as SetFaceOnSide neither checks the index nor minds replacing a
  // face.
  if (!IsFree(instance->FaceData(), die, sideIndex)) return false;
  Put(std::move(instance), die, sideIndex);
  RefreshLooks();
  return true;
}

// Expects a free, valid side and leaves the refresh to the caller. The effect runs with the face
// already on its side. If it throws a standard exception, the face stays and the event is still
// raised.
void FaceApplicationSystem::Put(FaceInstancePtr instance, DiceInstanceData& die, int sideIndex) {
  die.SetFaceOnSide(sideIndex, instance);
  GuardEffect(*instance, "OnApplied", [&] {
    if (instance->Effect()) instance->Effect()->OnApplied(*instance, die, sideIndex);
  });
  OnFaceApplied.Raise(instance, die, sideIndex);
}

bool FaceApplicationSystem::ApplyFaceRandomly(const DiceFaceData& face) {
  DiceInstanceData* die = GetDiceWithMostFreeSides();
  if (!die) {
    Warning("[FaceApplicationSystem] No dice available to apply face to!");
    return false;
  }
  int side = die->GetRandomEmptySideIndex();
  // Happens when all registered dice are full, since the choice of a die doesn't leave out full
  // ones.
  if (side < 0) {
    Warning("[FaceApplicationSystem] No empty sides available! Use replace system to apply face.");
    return false;
  }
  return ApplyFaceToDice(face, *die, side);
}

FaceInstancePtr FaceApplicationSystem::RemoveFace(DiceInstanceData& die, int sideIndex) {
  // This copy of the pointer keeps the face alive after its side is emptied, so that it can be
  // returned. An empty side or a wrong index ends here without a refresh.
  FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(sideIndex);
  if (!face) return nullptr;
  Take(face, die, sideIndex);
  RefreshLooks();
  return face;
}

// The effect runs while the face still lies on its side, and listeners of OnFaceRemoved hear of it
// after that. The refresh is left to the caller, as in Put.
void FaceApplicationSystem::Take(const FaceInstancePtr& face, DiceInstanceData& die, int sideIndex) {
  GuardEffect(*face, "OnRemoved", [&] {
    if (face->Effect()) face->Effect()->OnRemoved(*face, die, sideIndex);
  });
  // The effect may have put another face there itself.
  if (die.GetFaceInstanceOnSideIndex(sideIndex) == face) die.SetFaceOnSide(sideIndex, nullptr);
  OnFaceRemoved.Raise(face, die, sideIndex);
}

bool FaceApplicationSystem::MoveFace(DiceInstanceData& from, int fromSide, DiceInstanceData& to, int toSide) {
  FaceInstancePtr face = from.GetFaceInstanceOnSideIndex(fromSide);
  // Checked before anything is taken, so a refusal here changes nothing. Moving a face onto its
  // own side is refused too, because the face itself occupies it.
  if (!face || !IsFree(face->FaceData(), to, toSide)) return false;
  Take(face, from, fromSide);
  // An effect may have filled the place meanwhile.
  const bool isPlaced = IsFree(face->FaceData(), to, toSide);
  // When the target was filled in between, the face goes back to its old side, and its effect
  // hears OnApplied there.
  Put(std::move(face), isPlaced ? to : from, isPlaced ? toSide : fromSide);
  // Only now: without the face on its way, others would lose their charge for a moment.
  RefreshLooks();
  // False can thus also mean that the face was taken off and put back, with both events raised.
  return isPlaced;
}

// Unlike a move, a swap doesn't run OnApplied or OnRemoved and raises neither face event; only the
// two sides report a change. If one side is empty, the other's face simply changes place.
bool FaceApplicationSystem::ExchangeFaces(DiceInstanceData& first, int firstSide, DiceInstanceData& second,
                                          int secondSide) {
  if (!IsSide(firstSide) || !IsSide(secondSide)) return false;
  // Both faces are fetched before either side is written, or the first write would lose one of
  // them.
  FaceInstancePtr one = first.GetFaceInstanceOnSideIndex(firstSide);
  FaceInstancePtr other = second.GetFaceInstanceOnSideIndex(secondSide);
  first.SetFaceOnSide(firstSide, std::move(other));
  second.SetFaceOnSide(secondSide, std::move(one));
  RefreshLooks();
  return true;
}

// The face must lie on a die, since its parent is used to ask for the new picture. Whether the
// face can be gold is up to the caller.
void FaceApplicationSystem::GildFace(DiceFaceInstance& face) {
  face.SetGold(true);
  face.ParentDice()->OnSideChanged.Raise(face.SideIndex());
}

void FaceApplicationSystem::ClearDice(DiceInstanceData& die) {
  // Going through RemoveFace lets each effect hear of its removal, which DiceInstanceData's Forget
  // doesn't do.
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) RemoveFace(die, side);
}

void FaceApplicationSystem::RegisterDice(DiceInstanceData& die) {
  // Removing the die first keeps it from being listed twice; a die registered again moves to the
  // end.
  UnregisterDice(die);
  allDice.emplace_back(&die);
}

void FaceApplicationSystem::UnregisterDice(DiceInstanceData& die) {
  // References to dice that are gone are dropped in the same pass.
  std::erase_if(allDice, [&](const auto& known) { return !known || known == &die; });
}

std::vector<DiceInstanceData*> FaceApplicationSystem::GetAllDice() const {
  std::vector<DiceInstanceData*> dice;
  for (const auto& known : allDice)
    if (known) dice.push_back(known.Get());
  return dice;
}

std::vector<FaceInstancePtr> FaceApplicationSystem::GetAllFaces() const {
  // The list shares ownership of the faces, so they stay alive for the caller even if they leave
  // their dice.
  std::vector<FaceInstancePtr> faces;
  ForEachPlacedFace(GetAllDice(), [&](const FaceInstancePtr& face, DiceInstanceData&, int) { faces.push_back(face); });
  return faces;
}

DiceInstanceData* FaceApplicationSystem::GetDiceWithMostFreeSides() const {
  std::vector<DiceInstanceData*> best;
  for (DiceInstanceData* die : GetAllDice()) {
    // The first die enters with a lead of 1, whatever its free sides. With 2, 4 and 4 free sides,
    // the second leads by 2 and clears the list, the third ties at 0 and joins, and chance picks
    // between those two.
    int lead = best.empty() ? 1 : die->CountEmptySides() - best[0]->CountEmptySides();
    if (lead > 0) best.clear();
    if (lead >= 0) best.push_back(die);
  }
  // Nothing is returned only when no dice are registered.
  return best.empty() ? nullptr : best[Engine::RulesRandom().Range(0, static_cast<int>(best.size()))];
}

}  // namespace DiceGame
