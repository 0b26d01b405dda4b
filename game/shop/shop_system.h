#pragma once

#include <deque>

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/shop/shop_offers.h"

namespace DiceGame {

// A card of the shop.
struct ShopOffer {
  enum class State { Offered, Bought, Placed };

  FaceInstancePtr face;
  State state = State::Offered;
  // Pips.
  int pipCost = 0;
};

// The shop between two rolls. Bought faces wait until the player places them; until then each purchase can be taken
// back. What still waits when the shop closes is paid back.
class ShopSystem final : public Engine::Single<ShopSystem> {
 public:
  // False when it has nothing to sell.
  bool OpenShop();
  // The player leaves. Whether that skips the shop depends on what he has bought.
  void SkipShop();
  void CloseShop();
  bool IsOpen() const { return isOpen; }

  // A card is named by its place among these; the first one is the free one.
  const std::vector<ShopOffer>& GetCurrentOffers() const { return offers; }
  // Pips: what was paid, or would have to be paid now.
  int GetFacePipCost(size_t slot) const;
  // Whether the player has the pips for any of them.
  bool CanPurchaseAny() const;

  // All answer false, and change nothing, when it can't be done.
  bool PurchaseFace(size_t slot);
  bool RefundPurchase(size_t slot);
  // New offers. What was bought and isn't placed yet is paid back.
  bool RequestRespin();
  // Counts the pips that would come back.
  bool CanAffordRespin() const;
  // Pips that were paid for faces which aren't placed yet.
  int GetPendingRefund() const;
  int GetCurrentRespinCost() const;
  void ResetRespinCount() { respinCount = 0; }
  // Before the collector's debt: he comes with other modifiers, and the shop's next respin costs as little as the
  // first.
  bool RespinModifiers();

  // Placing: the bought faces go onto dice one after another, in the order in which they were bought.
  void RequestPlacement();
  int GetRemainingPlacementCount() const { return static_cast<int>(waitingSlots.size()); }
  // Nothing when none waits.
  FaceInstancePtr GetNextPendingFace() const;
  // That one lies on a die now.
  void AdvancePlacementIndex();
  // Answers how many there were.
  int RefundPendingFaces();

  // Whoever has something to add to the new shop says so now. A sale begins here, too.
  Engine::Event<ShopWishes&> OnShopOpening;
  // Each face that comes on offer.
  Engine::Event<const FaceInstancePtr&> OnFaceOffered;
  Engine::Event<> OnShopOpened;
  Engine::Event<> OnShopClosed;
  Engine::Event<> OnRespinRequested;
  Engine::Event<> OnPlacementRequested;
  Engine::Event<const FaceInstancePtr&> OnFacePurchased;
  // Face, pips.
  Engine::Event<const FaceInstancePtr&, int> OnPurchaseRefunded;

 private:
  int GetFacePrice(const DiceFaceData& face, size_t slot) const;
  std::vector<FaceInstancePtr> DrawOffers(const ShopWishes& wishes);
  void SetOffers(const ShopWishes& wishes);
  void Refund(size_t slot);

  std::vector<ShopOffer> offers;
  std::deque<size_t> waitingSlots;
  int respinCount = 0;
  bool isOpen = false;
  bool hadAnyPurchases = false;
};

}  // namespace DiceGame
