#include "game/tricks/back_room/back_room_manager.h"

#include "engine/base/random.h"
#include "game/faces/dice_face_database.h"
#include "game/look/look.h"
#include "game/run/currency_system.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/tricks/back_room/double_pips_boon.h"
#include "game/tricks/back_room/extra_round_boon.h"
#include "game/tricks/back_room/next_shop_boon.h"

namespace DiceGame {

using enum BackRoomBoonType;

namespace {

constexpr size_t FavoursPerOffer = 2;

const DiceFaceData* FindFace(const BackRoomBoonData& boon) {
  const auto& faces = DiceFaceDatabase::Instance();
  if (boon.boonType == SpecificIllegalFace) return faces.GetFaceByID(boon.specificIllegalFace);
  const FaceList drawn = faces.GetRandomIllegalFaces(1, boon.illegalFaceRarity);
  return drawn.empty() ? nullptr : drawn[0];
}

// Different ones, in any order.
std::vector<BackRoomBoonData> Pick(std::vector<BackRoomBoonData> boons, size_t count) {
  Engine::RulesRandom().Shuffle(boons);
  boons.resize(std::min(boons.size(), count));
  return boons;
}

NextShopBoon::Wish GuaranteedFace(FaceRarity rarity) {
  return [rarity](ShopWishes& wishes) { wishes.guaranteedFaces.push_back(rarity); };
}

}  // namespace

std::vector<BackRoomOffer> BackRoomManager::GenerateBoonOptions(int table) {
  std::vector<BackRoomBoonData> boons = std::exchange(nextOptions, {});
  if (boons.empty()) boons = Draw(table);
  std::vector<BackRoomOffer> offers;
  for (const BackRoomBoonData& boon : boons) {
    BackRoomOffer offer{boon, boon.GenerateActualCost()};
    const DiceFaceData* face = boon.IsFaceBoon() ? FindFace(boon) : nullptr;
    if (face) offer.face = std::make_shared<DiceFaceInstance>(*face);
    // What isn't there can't be sold.
    if (face || !boon.IsFaceBoon()) offers.push_back(std::move(offer));
  }
  return offers;
}

std::vector<BackRoomBoonData> BackRoomManager::Draw(int table) const {
  std::vector<BackRoomBoonData> favours = availableBoons, faces = availableBoons;
  std::erase_if(favours, &BackRoomBoonData::IsFaceBoon);
  std::erase_if(faces, std::not_fn(&BackRoomBoonData::IsFaceBoon));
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
    Grant(offer.boon);
  OnBoonPurchased.Raise(offer.boon);
  return true;
}

void BackRoomManager::Grant(const BackRoomBoonData& boon) {
  const auto text = [&boon](const char* end) { return TrickText{boon.boonName, boon.description, end, Look::Good}; };
  Trick* favour = nullptr;
  if (boon.boonType == ExtraRound)
    favour = &PrepareTrick<ExtraRoundBoon>(*this, text("For the next debt"));
  else if (boon.boonType == DoublePips)
    favour = &PrepareTrick<DoublePipsBoon>(*this, text("Until a debt is paid"));
  else if (boon.boonType == GoldenShop)
    favour = &PrepareTrick<NextShopBoon>(*this, text("For the next shop"),
                                         [](ShopWishes& wishes) { wishes.isGolden = true; });
  else
    favour = &PrepareTrick<NextShopBoon>(
        *this, text("For the next shop"),
        GuaranteedFace(boon.boonType == GuaranteedMythic ? FaceRarity::Mythic : FaceRarity::Legendary));
  favour->SetEnabled(true);
}

}  // namespace DiceGame
