/*
 * Decides what the next shop offers and checks what the present one does. The setting builds the
 * faces at once but only leaves a wish that is granted when a shop opens, so it has to come before
 * that.
 */
#include "game/shop/shop_system.h"
#include "tests/player/faces.h"
#include "tests/player/words.h"

// What the shop offers.
namespace DiceGame::Scenarios {

namespace {

const Setting setOffers("offers", [](Player&, const Json& faces) {
  std::vector<FaceInstancePtr> offers;
  for (const Json& face : faces) offers.push_back(MakeFace(face));
  ShopSystem& shop = ShopSystem::Instance();
  // Only the next shop: later ones find the list empty.
  shop.OnShopOpening.Subscribe(&shop, [offers](ShopWishes& wishes) mutable {
    if (!offers.empty()) wishes.onlyOffers = std::exchange(offers, {});
  });
});

const Expectation offers("offers", [](Player&, const Json& expected) {
  const ShopSystem& shop = ShopSystem::Instance();
  Json found = Json::object();
  for (size_t slot = 0; slot < shop.GetCurrentOffers().size(); ++slot)
    found[shop.GetCurrentOffers()[slot].face->Title()] = shop.GetFacePipCost(slot);
  // A plain number checks only how many there are; otherwise each title must come with its price
  // in pips.
  if (expected.is_number() && expected == found.size()) return std::string();
  return found == expected ? std::string() : found.dump();
});

}  // namespace

}  // namespace DiceGame::Scenarios
