#include "game/run/shop_terms.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace DiceGame {

namespace Log = Engine::Log;

void ShopTerms::ActivateSaleDiscount(int pips) {
  if (pips <= 0) {
    Log::Warning("[ShopTerms] Cannot activate sale with discount amount <= 0!");
    return;
  }
  saleDiscount = Engine::SaturatingAdd(saleDiscount, pips);
  Log::Info("[ShopTerms] 🛒 Sale activated! Discount: {} pip(s). Free shop (slot 0 free): {}", saleDiscount,
            IsFreeShop());
}

void ShopTerms::ConsumeSaleDiscount() {
  if (IsSaleActive()) Log::Info("[ShopTerms] 🛒 Shop closed. Clearing discount of {} pip(s).", saleDiscount);
  saleDiscount = 0;
}

}  // namespace DiceGame
