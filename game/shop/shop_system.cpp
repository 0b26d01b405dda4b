/*
 * Runs the shop from opening to closing: asks for wishes, draws offers, sells faces, takes
 * purchases back and hands bought faces over for placing. The two lists belong together, since
 * waitingSlots holds indexes into offers, oldest purchase first. Whatever replaces or clears
 * offers must therefore empty waitingSlots first through RefundPendingFaces, as closing and
 * respinning do. A card goes from Offered to Bought to Placed, and a refund takes it from Bought
 * back to Offered.
 */
#include "game/shop/shop_system.h"

#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "game/run/collector_plan.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_rule.h"
#include "game/run/shop_terms.h"
#include "game/shop/shop_config.h"

namespace DiceGame {

using State = ShopOffer::State;

namespace {
// Where no face could ever be paid, the first shop of a run stays as it is.
constexpr int MostFirstDraws = 30;
}  // namespace

// Listeners of OnShopOpening fill in the wishes before anything is drawn, so their additions count
// for this shop. With no offers the shop stays shut and OnShopOpened isn't raised.
bool ShopSystem::OpenShop() {
  ShopWishes wishes;
  OnShopOpening.Raise(wishes);
  SetOffers(wishes);
  hadAnyPurchases = false;
  isOpen = !offers.empty();
  if (isOpen) OnShopOpened.Raise();
  return isOpen;
}

// A run whose first shops have nothing for a single pip begins with closed doors: until its first debt is paid, there
// is always something to be had.
std::vector<FaceInstancePtr> ShopSystem::DrawOffers(const ShopWishes& wishes) {
  // The slot matters as well as the face, because in a free shop the first one costs nothing.
  const auto isForSale = [this](const std::vector<FaceInstancePtr>& faces) {
    for (size_t slot = 0; slot < faces.size(); ++slot)
      if (CurrencySystem::Instance().CanAfford(GetFacePrice(faces[slot]->FaceData(), slot))) return true;
    return false;
  };
  std::vector<FaceInstancePtr> faces = DrawShopOffers(wishes);
  const auto& shark = LoanSharkSystem::Instance();
  if (shark.GetCurrentTable() > 1 || shark.GetCurrentDebtInTable() > 1) return faces;
  // The draw above counts as the first, so this adds at most 29 more, each with the same wishes.
  for (int draw = 1; draw < MostFirstDraws && !isForSale(faces); ++draw) faces = DrawShopOffers(wishes);
  return faces;
}

void ShopSystem::SetOffers(const ShopWishes& wishes) {
  offers.clear();
  for (const FaceInstancePtr& face : DrawOffers(wishes)) {
    offers.push_back({face});
    OnFaceOffered.Raise(face);
  }
}

void ShopSystem::SkipShop() {
  if (!isOpen) return;
  // Raised while the shop is still open and its offers still stand; CloseShop then clears them.
  if (!hadAnyPurchases) ShopTerms::Instance().OnShopSkipped.Raise();
  CloseShop();
}

void ShopSystem::CloseShop() {
  if (!isOpen) return;
  // Must come before offers.clear(), as the refund looks up each waiting card by its slot.
  RefundPendingFaces();
  isOpen = false;
  offers.clear();
  // The discount ends with this shop, after the refunds and before listeners hear of the closing.
  ShopTerms::Instance().ConsumeSaleDiscount();
  OnShopClosed.Raise();
}

// Only an offered card is priced anew; a bought or placed one keeps the price that was paid, even
// if a sale or rule has changed since. A slot out of range throws.
int ShopSystem::GetFacePipCost(size_t slot) const {
  const ShopOffer& offer = offers.at(slot);
  return offer.state == State::Offered ? GetFacePrice(offer.face->FaceData(), slot) : offer.pipCost;
}

// A rarity of value 2 costs 3 pips, 2 with a discount of 1, and 0 with a discount of 5. In a free
// shop the first slot costs 0 and the others ignore the discount. Rules have the last word, so
// they may change even a price of 0.
int ShopSystem::GetFacePrice(const DiceFaceData& face, size_t slot) const {
  const ShopTerms& terms = ShopTerms::Instance();
  // The rarer, the dearer, from 1 pip on.
  int price = static_cast<int>(face.rarity) + 1;
  if (!terms.IsFreeShop())
    price = std::max(0, price - terms.GetSaleDiscount());
  else if (slot == 0)
    price = 0;
  return Ruled(Amount::FacePrice, price);
}

bool ShopSystem::CanPurchaseAny() const {
  for (size_t slot = 0; slot < offers.size(); ++slot)
    if (offers[slot].state == State::Offered && CurrencySystem::Instance().CanAfford(GetFacePipCost(slot))) return true;
  return false;
}

bool ShopSystem::PurchaseFace(size_t slot) {
  if (slot >= offers.size() || offers[slot].state != State::Offered) return false;
  const int price = GetFacePipCost(slot);
  if (!CurrencySystem::Instance().CanAfford(price)) return false;
  ShopOffer& offer = offers[slot];
  // State, price and queue are set before pips move and listeners are called, so these find the
  // purchase already recorded. The stored price is what a refund gives back.
  offer.state = State::Bought;
  offer.pipCost = price;
  waitingSlots.push_back(slot);
  hadAnyPurchases = true;
  CurrencySystem::Instance().SpendPips(price);
  OnFacePurchased.Raise(offer.face);
  return true;
}

bool ShopSystem::RefundPurchase(size_t slot) {
  // A slot waits at most once, since only an offered card can be bought. Nothing erased means that
  // it was never bought, is already placed or doesn't exist.
  if (std::erase(waitingSlots, slot) == 0) return false;
  Refund(slot);
  return true;
}

// Goes from the newest purchase to the oldest, taking each slot out of the queue before its refund
// is announced. The count is read first because the loop empties the queue.
int ShopSystem::RefundPendingFaces() {
  const int count = GetRemainingPlacementCount();
  while (!waitingSlots.empty()) {
    const size_t newest = waitingSlots.back();
    waitingSlots.pop_back();
    Refund(newest);
  }
  return count;
}

// The caller has to take the slot out of waitingSlots first, or it could be paid back twice. A
// face that cost nothing moves no pips, but its refund is still announced.
void ShopSystem::Refund(size_t slot) {
  ShopOffer& offer = offers[slot];
  offer.state = State::Offered;
  if (offer.pipCost > 0) CurrencySystem::Instance().RefundPips(offer.pipCost);
  OnPurchaseRefunded.Raise(offer.face, offer.pipCost);
}

// Each respin makes the next one dearer by 1: with a base of 2, the third costs 4 before rules and
// discount.
int ShopSystem::GetCurrentRespinCost() const {
  const int price = Ruled(Amount::RespinPrice, ShopConfig::Instance().baseRespinCost + respinCount);
  // In a free shop only the first face is free.
  const ShopTerms& terms = ShopTerms::Instance();
  return terms.IsFreeShop() ? price : std::max(0, price - terms.GetSaleDiscount());
}

bool ShopSystem::CanAffordRespin() const {
  // With 2 pips in hand, 3 pending and a respin at 4, only 1 pip is missing from the refund, so it
  // can be afforded.
  return CurrencySystem::Instance().CanAfford(GetCurrentRespinCost() - GetPendingRefund());
}

int ShopSystem::GetPendingRefund() const {
  int refund = 0;
  for (const size_t slot : waitingSlots) refund += offers[slot].pipCost;
  return refund;
}

bool ShopSystem::RequestRespin() {
  const int price = GetCurrentRespinCost();
  if (!isOpen || !CanAffordRespin()) return false;
  // The refund comes before the payment, which may need those pips, and before SetOffers discards
  // the cards that the waiting slots point to.
  RefundPendingFaces();
  CurrencySystem::Instance().SpendPips(price);
  ++respinCount;
  // Empty wishes: what was asked for at the opening isn't asked for again.
  SetOffers({});
  ShopTerms::Instance().OnShopRespun.Raise();
  OnRespinRequested.Raise();
  return true;
}

bool ShopSystem::RespinModifiers() {
  const int price = ShopConfig::Instance().respinModCost;
  auto& purse = CurrencySystem::Instance();
  if (!LoanSharkSystem::Instance().IsCollectorsDebt() || !purse.CanAfford(price)) return false;
  purse.SpendPips(price);
  ResetRespinCount();
  if (auto* plan = CollectorPlan::Find()) plan->Reroll();
  return true;
}

void ShopSystem::RequestPlacement() {
  if (!waitingSlots.empty()) OnPlacementRequested.Raise();
}

FaceInstancePtr ShopSystem::GetNextPendingFace() const {
  return waitingSlots.empty() ? nullptr : offers[waitingSlots.front()].face;
}

// Once placed, a face has left the queue and can no longer be refunded.
void ShopSystem::AdvancePlacementIndex() {
  if (waitingSlots.empty()) return;
  offers[waitingSlots.front()].state = State::Placed;
  waitingSlots.pop_front();
}

}  // namespace DiceGame
