#include "game/tricks/back_room/back_room_manager.h"

#include "engine/base/random.h"
#include "game/run/currency_system.h"
#include "game/shop/placing/face_placement_system.h"

namespace DiceGame {

namespace {

constexpr size_t FavoursPerOffer = 2;

// Different ones, in any order.
std::vector<BackRoomBoonData> Pick(std::vector<BackRoomBoonData> boons, size_t count) {
  Engine::RulesRandom().Shuffle(boons);
  boons.resize(std::min(boons.size(), count));
  return boons;
}

}  // namespace

std::vector<BackRoomOffer> BackRoomManager::GenerateBoonOptions(int table) {
  std::vector<BackRoomBoonData> boons = std::exchange(nextOptions, {});
  if (boons.empty()) boons = Draw(table);
  std::vector<BackRoomOffer> offers;
  for (const BackRoomBoonData& boon : boons) {
    BackRoomOffer offer{boon, boon->GenerateActualCost()};
    const DiceFaceData* face = boon->DrawFace();
    if (face) offer.face = std::make_shared<DiceFaceInstance>(*face);
    // What isn't there can't be sold.
    if (face || !boon->IsFaceBoon()) offers.push_back(std::move(offer));
  }
  return offers;
}

std::vector<BackRoomBoonData> BackRoomManager::Draw(int table) const {
  const auto sellsFace = [](const BackRoomBoonData& boon) { return boon->IsFaceBoon(); };
  std::vector<BackRoomBoonData> favours = availableBoons, faces = availableBoons;
  std::erase_if(favours, sellsFace);
  std::erase_if(faces, std::not_fn(sellsFace));
  if (table < BackRoomPool::Instance().minTableForBackRoom || favours.empty() || faces.empty()) return {};
  if (Engine::RulesRandom().Value() >= backRoomChance) return {};
  std::vector<BackRoomBoonData> drawn = Pick(favours, FavoursPerOffer);
  drawn.push_back(Pick(faces, 1)[0]);
  return drawn;
}

bool BackRoomManager::PurchaseBoon(const BackRoomOffer& offer) {
  auto& placing = FacePlacementSystem::Instance();
  auto& purse = CurrencySystem::Instance();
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
