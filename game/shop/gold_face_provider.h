#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/single.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// A face on its way to a die. It stays the same face from the offer to the die, with its gold and all its memories.
struct PendingFaceOffer {
  std::string OfferId;
  FaceInstancePtr FaceInstance;
  std::string SourceId;
};

// Makes the faces that are offered, some of them gold, and keeps those that wait to be placed.
class GoldFaceProvider final : public Engine::Single<GoldFaceProvider> {
 public:
  // A new face as it may be offered: now and then a gold one, where it can be gold.
  static FaceInstancePtr MakeFace(const DiceFaceData& face);

  // Answer the offer's identifier, which no other offer of the run has. The source names who may cancel it.
  std::string RegisterOffer(const DiceFaceData& face, bool isGold, std::string_view sourceId);
  std::string RegisterOfferWithInstance(FaceInstancePtr face, std::string_view sourceId);

  // Nothing for an offer that doesn't wait any more.
  FaceInstancePtr GetOffer(std::string_view offerId) const;
  // Takes the face out: it is placed now.
  FaceInstancePtr ConsumeOffer(std::string_view offerId);
  void CancelOffer(std::string_view offerId);
  void CancelOffersFromSource(std::string_view sourceId);
  int GetPendingOfferCount() const { return static_cast<int>(pendingOffers.size()); }

 private:
  std::vector<PendingFaceOffer> pendingOffers;
  int offerIdCounter = 0;
};

}  // namespace DiceGame
