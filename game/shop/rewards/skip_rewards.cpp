/*
 * Keeps one offer at a time, faces or pips, from OfferForSkip or OfferForCurse until the player
 * claims something. A chosen face goes to FacePlacementSystem, and isWaiting stays set until it
 * lands; a cancel, even after the landing, sets it again. Faces for a debt are remembered in
 * drawn, but those set for the next draw go before them.
 */
#include "game/shop/rewards/skip_rewards.h"

#include <algorithm>

#include "game/faces/dice_face_database.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_offers.h"

namespace DiceGame {

namespace {

using enum FaceRarity;
using Source = FacePlacementSystem::SourceContext;

constexpr int FaceCount = 2;
constexpr int SkipPips = 3;
constexpr int CursePips = 10;
const std::map<FaceRarity, float> SkipWeights{{Rare, 5}, {Epic, 1.5f}, {Legendary, 0.15f}};
const std::map<FaceRarity, float> CurseWeights{{Legendary, 1}, {Mythic, 1}};

}  // namespace

void SkipRewards::Created() {
  auto& placing = FacePlacementSystem::Instance();
  placing.OnFacePlaced.Subscribe(this, [this](const FaceInstancePtr& face, DiceInstanceData&, int) {
    // Faces are compared by pointer, so one placed from elsewhere leaves this offer open.
    if (std::ranges::find(faces, face) != faces.end()) isWaiting = false;
  });
  placing.OnPlacementCancelled.Subscribe(this, [this](Source source) {
    if (source == Source::SkipReward) isWaiting = true;
  });
}

const SkipRewards::Faces& SkipRewards::GetFacesFor(int table, int debt) {
  Faces& known = drawn[{table, debt}];
  // Set faces replace even those already drawn for this debt, and are used up by it.
  if (!nextFaces.empty()) known = std::exchange(nextFaces, {});
  if (known.empty()) known = Draw(SkipWeights);
  return known;
}

int SkipRewards::GetPipsForSkip() { return CurrencySystem::GainOf(SkipPips); }
int SkipRewards::GetPipsForCurse() { return CurrencySystem::GainOf(CursePips); }

// Set faces are only looked at here and dropped in OfferForCurse; without them each call draws
// anew.
SkipRewards::Faces SkipRewards::DrawFacesForCurse() { return nextFaces.empty() ? Draw(CurseWeights) : nextFaces; }

SkipRewards::Faces SkipRewards::Draw(const std::map<FaceRarity, float>& weights) {
  Faces result;
  for (const DiceFaceData* face : DiceFaceDatabase::Instance().GetWeightedRandomFaces(FaceCount, weights))
    result.push_back(MakeOfferedFace(*face));
  return result;
}

void SkipRewards::OfferForSkip(int table, int debt) { Offer(GetFacesFor(table, debt), SkipPips); }

void SkipRewards::OfferForCurse(Faces newFaces) {
  nextFaces.clear();
  Offer(std::move(newFaces), CursePips);
}

void SkipRewards::Offer(Faces newFaces, int newPips) {
  faces = std::move(newFaces);
  pips = newPips;
  isWaiting = true;
}

bool SkipRewards::ChooseFace(const FaceInstancePtr& face) {
  return isWaiting && FacePlacementSystem::Instance().StartPlacement(face, Source::SkipReward);
}

void SkipRewards::ChoosePips() {
  // A second call finds nothing waiting and pays nothing.
  if (!std::exchange(isWaiting, false)) return;
  CurrencySystem::Instance().AwardPips(pips);
}

FaceInstancePtr RarestOf(const SkipRewards::Faces& faces) {
  // Relies on FaceRarity's values rising with rarity. Of equals the first wins: Rare, Epic, Epic
  // gives the second entry.
  const auto rarest =
      std::ranges::max_element(faces, {}, [](const FaceInstancePtr& face) { return face->FaceData().rarity; });
  return rarest == faces.end() ? nullptr : *rarest;
}

}  // namespace DiceGame
