#pragma once

#include <optional>

#include "engine/storage/content_file.h"
#include "game/faces/face_rarity.h"

namespace DiceGame {

// How likely a face of each rarity is among the offers; 0 keeps a rarity out.
class RarityWeights final : public Engine::Record {
 public:
  float common = Bind(&common, "Common", 8, Engine::Between(0, 100));
  float rare = Bind(&rare, "Rare", 4, Engine::Between(0, 100));
  float epic = Bind(&epic, "Epic", 2, Engine::Between(0, 100));
  float legendary = Bind(&legendary, "Legendary", 0.5f, Engine::Between(0, 100));
  float mythic = Bind(&mythic, "Mythic", 0.075f, Engine::Between(0, 100));

  bool AreAllZero() const { return common + rare + epic + legendary + mythic == 0; }
};

// What the shop sells, and its prices in pips before any rule bends them: content/shop.json. The defaults serve where
// the file doesn't.
class ShopConfig final : public Engine::Record {
 public:
  // Loaded at first use.
  static const ShopConfig& Instance();

  int shopOfferCount = Bind(&shopOfferCount, "shopOfferCount", 3, Engine::Between(1, 4));
  // The offers are picked from so many faces drawn by weight. The more, the less the weights count.
  int shopOfferPoolSize = Bind(&shopOfferPoolSize, "shopOfferPoolSize", 9, Engine::Between(1, 1000));
  // Where one is named, no others are drawn.
  std::optional<FaceRarity> filterRarity = Bind(&filterRarity, "filterRarity");
  // Without them all faces are equally likely.
  bool useRarityWeights = Bind(&useRarityWeights, "useRarityWeights", true);
  RarityWeights weights = Bind(&weights, "weights");
  // Now and then a shop has better faces: how often, from 0 to 1, and its weights.
  float rareShopChance = Bind(&rareShopChance, "rareShopChance", 0.15f, Engine::Between(0, 1));
  RarityWeights rareShopWeights = Bind(&rareShopWeights, "rareShopWeights");
  // Of any face that can be gold, offered here or elsewhere.
  float goldVariantChance = Bind(&goldVariantChance, "goldVariantChance", 0.005f, Engine::Between(0, 1));

  // The first respin of a run; each one makes the next a pip dearer.
  int baseRespinCost = Bind(&baseRespinCost, "baseRespinCost", 1, Engine::AtLeast(0));
  // Other modifiers for the collector's debt.
  int respinModCost = Bind(&respinModCost, "respinModCost", 5, Engine::AtLeast(0));
  int removeFaceCost = Bind(&removeFaceCost, "removeFaceCost", 2, Engine::AtLeast(0));
  int moveFaceCost = Bind(&moveFaceCost, "moveFaceCost", 2, Engine::AtLeast(0));
  // The first extra die; each one doubles the price of the next.
  int baseDiceCost = Bind(&baseDiceCost, "baseDiceCost", 12, Engine::Between(0, 1e6));
  int maxExtraDice = Bind(&maxExtraDice, "maxExtraDice", 3, Engine::Between(0, 10));

  // What is wrong, one line a fault.
  Engine::ContentFaults Validate() const;
};

}  // namespace DiceGame
