/*
 * Decides whether the back room opens, fills and prices its offers, and sells them.
 * GenerateBoonOptions takes the options set beforehand or else lets Draw choose; an empty answer
 * means a closed door. PurchaseBoon then sends a face to placement or enables a favour.
 */
#include "game/tricks/back_room/back_room_manager.h"

#include "engine/base/random.h"
#include "game/run/currency_system.h"
#include "game/shop/placing/face_placement_system.h"

namespace DiceGame {

namespace {

// The list must not be empty.
BackRoomBoonData OneOf(const std::vector<BackRoomBoonData>& boons) {
  return boons[Engine::RulesRandom().Range(0, static_cast<int>(boons.size()))];
}

}  // namespace

std::vector<BackRoomOffer> BackRoomManager::GenerateBoonOptions(int table) {
  // Options set beforehand are used up here and bypass the checks in Draw.
  std::vector<BackRoomBoonData> boons = std::exchange(nextOptions, {});
  if (boons.empty()) boons = Draw(table);
  std::map<BackRoomBoonData, int> prices;
  std::vector<BackRoomOffer> offers;
  for (const BackRoomBoonData& boon : boons) {
    // A boon listed twice is priced twice and the later price stands: after 4 and then 7, both
    // offers cost 7.
    prices[boon] = boon->GenerateActualCost();
    BackRoomOffer offer{boon};
    const DiceFaceData* face = boon->DrawFace();
    if (face) offer.face = std::make_shared<DiceFaceInstance>(*face);
    // What isn't there can't be sold.
    if (face || !boon->IsFaceBoon()) offers.push_back(std::move(offer));
  }
  // One that stands there twice has one price.
  for (BackRoomOffer& offer : offers) offer.price = prices[offer.boon];
  return offers;
}

std::vector<BackRoomBoonData> BackRoomManager::Draw(int table) const {
  const auto sellsFace = [](const BackRoomBoonData& boon) { return boon->IsFaceBoon(); };
  std::vector<BackRoomBoonData> favours = availableBoons, faces = availableBoons;
  std::erase_if(favours, sellsFace);
  std::erase_if(faces, std::not_fn(sellsFace));
  const BackRoomPool& pool = BackRoomPool::Instance();
  const bool isEnough = static_cast<int>(availableBoons.size()) >= pool.boonsPerOffer;
  if (table < pool.minTableForBackRoom || !isEnough || favours.empty() || faces.empty()) return {};
  // At a chance of 0.2, a draw of 0.19 opens the door and 0.2 doesn't.
  if (Engine::RulesRandom().Value() >= backRoomChance) return {};
  const BackRoomBoonData first = OneOf(favours);
  // Keeps the second favour different from the first; a sole favour stays and is drawn again.
  if (favours.size() > 1) std::erase(favours, first);
  return {first, OneOf(favours), OneOf(faces)};
}

bool BackRoomManager::PurchaseBoon(const BackRoomOffer& offer) {
  auto& placing = FacePlacementSystem::Instance();
  auto& purse = CurrencySystem::Instance();
  // Paying comes last, so a placement under way or too few pips cost nothing.
  if ((offer.face && placing.IsPlacementActive()) || !purse.CanAfford(offer.price) || !purse.SpendPips(offer.price))
    return false;
  if (offer.face)
    placing.StartPlacement(offer.face, FacePlacementSystem::SourceContext::BackRoom, offer.price);
  else
    offer.boon->Prepare(*this).SetEnabled(true);
  OnBoonPurchased.Raise(offer.boon);
  return true;
}

}  // namespace DiceGame
