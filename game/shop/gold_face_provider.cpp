/*
 * Creates face instances, turns some of them gold, and holds offered ones in a list until they are
 * consumed or cancelled. The list shares the instance, so the face that ConsumeOffer returns is
 * the very one that was registered.
 */
#include "game/shop/gold_face_provider.h"

#include "engine/base/random.h"
#include "game/shop/shop_config.h"

namespace DiceGame {

FaceInstancePtr GoldFaceProvider::MakeFace(const DiceFaceData& face) {
  auto made = std::make_shared<DiceFaceInstance>(face);
  // A face that can't be gold takes no number from RulesRandom, and so leaves the later draws as
  // they are.
  made->SetGold(face.canBeGold && Engine::RulesRandom().Value() < ShopConfig::Instance().goldVariantChance);
  return made;
}

std::string GoldFaceProvider::RegisterOffer(const DiceFaceData& face, bool isGold, std::string_view sourceId) {
  auto offered = std::make_shared<DiceFaceInstance>(face);
  offered->SetGold(isGold);
  return RegisterOfferWithInstance(std::move(offered), sourceId);
}

std::string GoldFaceProvider::RegisterOfferWithInstance(FaceInstancePtr face, std::string_view sourceId) {
  // One counter serves all sources and doesn't go back on a cancel: after "a_1" the source b gets
  // "b_2".
  const std::string offerId = fmt::format("{}_{}", sourceId, ++offerIdCounter);
  pendingOffers.push_back({offerId, std::move(face), std::string(sourceId)});
  return offerId;
}

FaceInstancePtr GoldFaceProvider::GetOffer(std::string_view offerId) const {
  auto offer = std::ranges::find(pendingOffers, offerId, &PendingFaceOffer::OfferId);
  return offer == pendingOffers.end() ? nullptr : offer->FaceInstance;
}

FaceInstancePtr GoldFaceProvider::ConsumeOffer(std::string_view offerId) {
  // This second owner keeps the face alive when CancelOffer erases the entry.
  FaceInstancePtr face = GetOffer(offerId);
  if (!face) Engine::Log::Warning("[GoldFaceProvider] Offer {} not found or already consumed!", offerId);
  CancelOffer(offerId);
  return face;
}

void GoldFaceProvider::CancelOffer(std::string_view offerId) {
  std::erase_if(pendingOffers, [&](const PendingFaceOffer& offer) { return offer.OfferId == offerId; });
}

void GoldFaceProvider::CancelOffersFromSource(std::string_view sourceId) {
  std::erase_if(pendingOffers, [&](const PendingFaceOffer& offer) { return offer.SourceId == sourceId; });
}

}  // namespace DiceGame
