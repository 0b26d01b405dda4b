/*
 * Puts together a shop's offers. Guaranteed faces are picked first, the usual ones are drawn next,
 * and extra items fill what room is left. Each step is told which faces were picked before, so
 * that it can leave them out. Only at the end do the faces become instances, where gold is
 * decided.
 */
#include "game/shop/shop_offers.h"

#include "engine/base/random.h"
#include "game/faces/amount.h"
#include "game/faces/dice_face_database.h"
#include "game/run/run_rule.h"
#include "game/shop/shop_config.h"

namespace DiceGame {

namespace {

// Ruled works on 100 as a percentage: if it answers 50, a weight of 8 becomes 4.
float Bent(float weight, Amount chance) { return weight * static_cast<float>(Ruled(chance, 100)) / 100; }

std::map<FaceRarity, float> DrawWeights() {
  const ShopConfig& config = ShopConfig::Instance();
  const bool isRareShop = Engine::RulesRandom().Value() < config.rareShopChance;
  const RarityWeights& weights = isRareShop ? config.rareShopWeights : config.weights;
  return {{FaceRarity::Common, Bent(weights.common, Amount::CommonChance)},
          {FaceRarity::Rare, weights.rare},
          {FaceRarity::Epic, weights.epic},
          {FaceRarity::Legendary, Bent(weights.legendary, Amount::LegendaryChance)},
          {FaceRarity::Mythic, weights.mythic}};
}

// The faces of a list that aren't taken, up to a number of them.
FaceList FirstNew(FaceList faces, size_t count, const FaceList& taken) {
  std::erase_if(faces, [&](const DiceFaceData* face) { return std::ranges::count(taken, face) > 0; });
  faces.resize(std::min(faces.size(), count));
  return faces;
}

FaceList DrawPool(int size) {
  const ShopConfig& config = ShopConfig::Instance();
  const auto& database = DiceFaceDatabase::Instance();
  if (config.useRarityWeights) return database.GetWeightedRandomFaces(size, DrawWeights(), config.filterRarity);
  FaceList pool = database.GetRandomFaces(size, config.filterRarity);
  // There are no weights to bend on this path, so the rule counts only when it brings commons to
  // 0; the pool may then get smaller.
  if (Ruled(Amount::CommonChance, 100) == 0)
    std::erase_if(pool, [](const DiceFaceData* face) { return face->rarity == FaceRarity::Common; });
  return pool;
}

// A few picked from a larger pool: rare faces come more often than their weights alone would let them.
FaceList DrawByWeight(int count, const FaceList& taken) {
  const ShopConfig& config = ShopConfig::Instance();
  // The size grows by the taken faces, as FirstNew may drop that many: a pool of 9, 3 offers and 1
  // taken make max(9, 6) + 1 = 10.
  FaceList pool =
      DrawPool(std::max(config.shopOfferPoolSize, 2 * config.shopOfferCount) + static_cast<int>(taken.size()));
  // FirstNew takes from the front, so without this the database's order would choose.
  Engine::RulesRandom().Shuffle(pool);
  return FirstNew(std::move(pool), count, taken);
}

void AddRandomFace(FaceList& faces, std::optional<FaceRarity> rarity, bool includeIllegal, const FaceList& taken) {
  FaceList all = taken;
  all.insert(all.end(), faces.begin(), faces.end());
  // With 3 faces held it asks for 4: if these differ, at least one is new. If none is, nothing
  // gets added.
  const int enough = static_cast<int>(all.size()) + 1;
  FaceList drawn = FirstNew(DiceFaceDatabase::Instance().GetRandomFaces(enough, rarity, includeIllegal), 1, all);
  faces.insert(faces.end(), drawn.begin(), drawn.end());
}

// An extra item takes the place of an additional offer, but never that of a usual one.
int CountDrawnOffers(int guaranteed, int extraItems) {
  const int usual = ShopConfig::Instance().shopOfferCount;
  const int room = MaxShopOffers - guaranteed;
  // With 3 usual offers, 4 from CountUsualOffers and room for 4, one extra item gives min(4, 4,
  // max(3, 3)) = 3, and none gives 4.
  return std::min({CountUsualOffers(), room, std::max(usual, room - extraItems)});
}

}  // namespace

int CountUsualOffers() {
  const int usual = ShopConfig::Instance().shopOfferCount;
  // A rule can add one offer at most: 6 where 3 are usual becomes 4.
  return std::min(Ruled(Amount::ShopOffers, usual), usual + 1);
}

FaceInstancePtr MakeOfferedFace(const DiceFaceData& face) {
  auto made = std::make_shared<DiceFaceInstance>(face);
  made->SetGold(face.canBeGold && Engine::RulesRandom().Value() < ShopConfig::Instance().goldVariantChance);
  return made;
}

std::vector<FaceInstancePtr> DrawShopOffers(const ShopWishes& wishes) {
  // These go out as they are, without a draw and without regard to isGolden.
  if (!wishes.onlyOffers.empty()) return wishes.onlyOffers;
  FaceList wished;
  for (FaceRarity rarity : wishes.guaranteedFaces) AddRandomFace(wished, rarity, false, {});
  const int extraItems = static_cast<int>(wishes.extraItems.size());
  FaceList faces = DrawByWeight(CountDrawnOffers(static_cast<int>(wished.size()), extraItems), wished);
  // Who names a rarity gets whatever has it, also under the counter.
  for (std::optional<FaceRarity> rarity : wishes.extraItems)
    if (faces.size() + wished.size() < MaxShopOffers) AddRandomFace(faces, rarity, rarity.has_value(), wished);
  // Joined only now, since the steps above need them apart as the taken ones; they come last in
  // the list.
  faces.insert(faces.end(), wished.begin(), wished.end());

  std::vector<FaceInstancePtr> offers;
  for (const DiceFaceData* face : faces) {
    offers.push_back(MakeOfferedFace(*face));
    if (wishes.isGolden) offers.back()->SetGold(true);
  }
  return offers;
}

}  // namespace DiceGame
