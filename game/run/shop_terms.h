#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What faces and shop tell each other: faces make the next shop cheaper, the shop tells what the player did there.
class ShopTerms final : public Engine::Single<ShopTerms> {
 public:
  // From so many pips on, the first offer is free instead.
  static constexpr int FreeShopDiscount = 100;

  // Pips off each offer of the shop that is open, or else of the next one; more of them add up.
  void ActivateSaleDiscount(int pips);
  int GetSaleDiscount() const { return saleDiscount; }
  bool IsSaleActive() const { return saleDiscount > 0; }
  bool IsFreeShop() const { return saleDiscount >= FreeShopDiscount; }
  // The shop has closed.
  void ConsumeSaleDiscount();

  // Raised by the shop: the offers were drawn anew; the player left without having bought anything.
  Engine::Event<> OnShopRespun;
  Engine::Event<> OnShopSkipped;

 private:
  int saleDiscount = 0;
};

}  // namespace DiceGame
