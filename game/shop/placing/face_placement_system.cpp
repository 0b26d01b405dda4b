/*
 * Carries one face at a time to a die, and takes the player's pips for moves and removals.
 * StartPlacement or StartMove fills pending, and PlaceFace or CancelPlacement empties it; an
 * attempt that is refused leaves it for another try. What was done last stays in landed or
 * removed, with its price and its side, so that Undo can reverse it. The next successful start
 * forgets both.
 */
#include "game/shop/placing/face_placement_system.h"

#include "engine/base/log.h"
#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_side.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/run_rule.h"
#include "game/shop/shop_config.h"

namespace DiceGame {

using Engine::Log::Warning;

namespace {

constexpr const char* LockedSide = "This side is locked";

// Why the player must leave the face there alone, or nothing.
std::string WhyUntouchable(const FaceInstancePtr& face) {
  if (!face || MayUse(*face)) return "";
  return IsFaceHidden(*face) ? face->Title() + " is locked" : face->Title() + " has been used and stays for now";
}

void GiveBack(int pips) {
  if (pips > 0) CurrencySystem::Instance().RefundPips(pips);
}

bool Pay(int pips) {
  CurrencySystem& purse = CurrencySystem::Instance();
  return purse.CanAfford(pips) && purse.SpendPips(pips);
}

}  // namespace

bool FacePlacementSystem::StartPlacement(FaceInstancePtr face, SourceContext source, int pipCost) {
  if (!face || IsPlacementActive()) {
    Warning("[FacePlacementSystem] Cannot start placement: {}", face ? "another face is on its way" : "no face");
    return false;
  }
  ForgetUndo();
  Look::ExpectDieSide(SideOf(face->FaceData(), face.get()));
  pending = {.face = std::move(face), .source = source, .pipCost = pipCost};
  // The listeners get their own copy of the pointer, since one that places or cancels at once
  // empties pending.
  OnPlacementStarted.Raise(FaceInstancePtr(pending.face));
  return true;
}

bool FacePlacementSystem::StartMove(DiceInstanceData& die, int sideIndex) {
  const int cost = GetMoveFaceCost();
  // Paying comes last, as the refusals before it must cost nothing. The price is read once and
  // kept with the step, so a rule that changes it later doesn't change the refund.
  if (IsPlacementActive() || !WhyNotTake(die, sideIndex).empty() || !Pay(cost)) return false;
  ForgetUndo();
  pending = {die.GetFaceInstanceOnSideIndex(sideIndex), SourceContext::TableUI, cost, &die, sideIndex, nullptr};
  Play(&SoundManager::PlayFaceSelectedSound);
  OnPlacementStarted.Raise(FaceInstancePtr(pending.face));
  return true;
}

std::string FacePlacementSystem::WhyNotPlace(const DiceInstanceData& die, int sideIndex) const {
  if (!IsPlacementActive()) return "There is no face to place";
  if (!MayPlace(die, sideIndex)) return LockedSide;
  return WhyUntouchable(die.GetFaceInstanceOnSideIndex(sideIndex));
}

bool FacePlacementSystem::PlaceFace(DiceInstanceData& die, int sideIndex) {
  if (const std::string reason = WhyNotPlace(die, sideIndex); !reason.empty()) {
    Warning("[FacePlacementSystem] Cannot place face: {}!", reason);
    return false;
  }
  // Back where it was: as if it had never been picked up.
  if (pending.dice == &die && pending.sideIndex == sideIndex) {
    // The price comes back, and listeners hear of a cancel, not of a placed face.
    CancelPlacement();
    return true;
  }
  const Step step = std::exchange(pending, {});
  // Noted before PutDown takes the old face away, because undoing a reward needs it.
  landed = {step.face, step.source, step.pipCost, &die, sideIndex, die.GetFaceInstanceOnSideIndex(sideIndex)};
  if (!PutDown(step, die, sideIndex)) {
    pending = step;
    landed = {};
    return false;
  }
  Play(&SoundManager::PlayFacePlacedSound);
  OnFacePlaced.Raise(step.face, die, sideIndex);
  // Held until here so that GetSourceContext can answer the listeners of OnFacePlaced, pending
  // being empty by then. Only a reward stays open to Undo.
  if (!IsReward(step.source)) landed = {};
  return true;
}

bool FacePlacementSystem::PutDown(const Step& step, DiceInstanceData& die, int sideIndex) {
  auto& faces = FaceApplicationSystem::Instance();
  // The side is cleared first. Then a step with a die is a move from its old side, and one without
  // is a new face.
  faces.RemoveFace(die, sideIndex);
  if (step.dice) return faces.MoveFace(*step.dice, step.sideIndex, die, sideIndex);
  return faces.ApplyFaceInstanceToDice(step.face, die, sideIndex);
}

void FacePlacementSystem::CancelPlacement() {
  if (!IsPlacementActive()) return;
  // Emptied before the event, so that a listener can start the next placement. The source travels
  // with the event, as GetSourceContext no longer knows it.
  const Step step = std::exchange(pending, {});
  landed = {};
  GiveBack(step.pipCost);
  Play(&SoundManager::PlayShopOfferDeselectedSound);
  OnPlacementCancelled.Raise(step.source);
}

std::string FacePlacementSystem::WhyNotTake(const DiceInstanceData& die, int sideIndex) const {
  const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(sideIndex);
  // A face is judged by itself, whatever MayPlace says of its side. An empty side gives a reason
  // in either case, so StartMove and RemoveFace go on only where a face lies.
  if (face) return WhyUntouchable(face);
  return MayPlace(die, sideIndex) ? "There is no face here" : LockedSide;
}

bool FacePlacementSystem::RemoveFace(DiceInstanceData& die, int sideIndex) {
  const int cost = GetRemoveFaceCost();
  if (IsPlacementActive() || !WhyNotTake(die, sideIndex).empty() || !Pay(cost)) return false;
  const FaceInstancePtr face = FaceApplicationSystem::Instance().RemoveFace(die, sideIndex);
  removed = {face, SourceContext::Unknown, cost, &die, sideIndex, nullptr};
  Play(&SoundManager::PlayFaceRemovedSound);
  OnFaceRemoved.Raise(face, die, sideIndex);
  return true;
}

int FacePlacementSystem::GetMoveFaceCost() const {
  return Ruled(Amount::MovePrice, ShopConfig::Instance().moveFaceCost);
}
int FacePlacementSystem::GetRemoveFaceCost() const {
  return Ruled(Amount::RemovePrice, ShopConfig::Instance().removeFaceCost);
}

bool FacePlacementSystem::CanUndo() const {
  auto liesThere = [](const Step& step, const FaceInstancePtr& face) {
    // A step can be reversed only while the side still holds what it left there: the landed face,
    // or nothing after a removal.
    return step.face && step.dice && step.dice->GetFaceInstanceOnSideIndex(step.sideIndex) == face;
  };
  const bool hasRewardLanded = IsReward(landed.source) && liesThere(landed, landed.face);
  return IsPlacementActive() || hasRewardLanded || liesThere(removed, nullptr);
}

bool FacePlacementSystem::Undo() {
  if (!CanUndo()) return false;
  if (IsPlacementActive())
    CancelPlacement();
  else if (landed.face)
    UndoLanding();
  else
    UndoRemoval();
  return true;
}

void FacePlacementSystem::UndoLanding() {
  const Step step = std::exchange(landed, {});
  auto& faces = FaceApplicationSystem::Instance();
  faces.RemoveFace(*step.dice, step.sideIndex);
  if (step.replaced) faces.ApplyFaceInstanceToDice(step.replaced, *step.dice, step.sideIndex);
  GiveBack(step.pipCost);
  Play(&SoundManager::PlayShopOfferDeselectedSound);
  // SkipRewards opens its offer again on this event.
  OnPlacementCancelled.Raise(step.source);
}

void FacePlacementSystem::UndoRemoval() {
  // Unlike UndoLanding, this raises no event of its own.
  const Step step = std::exchange(removed, {});
  FaceApplicationSystem::Instance().ApplyFaceInstanceToDice(step.face, *step.dice, step.sideIndex);
  GiveBack(step.pipCost);
  Play(&SoundManager::PlayFacePlacedSound);
}

}  // namespace DiceGame
