/*
 * Puts extra items on the wish list of a debt's first shop, with a rarity if content names one.
 */
#include "game/profiles/make_die_effect.h"
#include "game/shop/shop_offers.h"

namespace DiceGame {

// The first shop of each debt offers more.
class ExtraShopItemEffect final : public DieEffect {
 public:
  ExtraShopItemEffect() : DieEffect("Extra Shop Item") {}

  std::string GenerateDescription() const override {
    const std::string rarity = extraItemRarity ? fmt::format(" ({})", NameOf(*extraItemRarity)) : "";
    return fmt::format("Adds {} extra {} to the first shop of each debt{}", extraItems,
                       extraItems == 1 ? "item" : "items", rarity);
  }
  void OnFirstShop(ShopWishes& wishes) const override {
    // Appends the same wish extraItems times, behind those of earlier effects: 2 without a rarity
    // add two empty optionals, and 0 adds nothing.
    wishes.extraItems.insert(wishes.extraItems.end(), extraItems, extraItemRarity);
  }

 private:
  int extraItems = Bind(&extraItems, "extraItems", 1, Engine::Between(0, 4));
  // Any where none is named.
  std::optional<FaceRarity> extraItemRarity = Bind(&extraItemRarity, "extraItemRarity");
};

// Needed by the name table, which knows the class by declaration alone.
template DieEffectPtr MakeDieEffect<ExtraShopItemEffect>();

}  // namespace DiceGame
