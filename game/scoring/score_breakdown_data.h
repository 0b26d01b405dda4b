#pragma once

#include <string>
#include <vector>

#include "game/faces/chance_effect.h"
#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// One die of the previewed roll.
struct DiceContribution {
  // Its place among the previewed results, from 0.
  int diceIndex = 0;
  DiceRollResult result;
  // The face's own coins, with gold and permanent bonus, and what its effect adds to them.
  int baseValue = 0;
  int bonusValue = 0;
  float multiplierContribution = 0;
  std::string effectName;
  bool hasUnresolvedChance = false;
  // The coins are certain although a chance is open.
  bool hasDeterministicValue = false;
};

// Coins from all sources of one name.
struct BonusContribution {
  std::string effectName;
  int totalBonus = 0;
  // What draws of other faces may add.
  int atStake = 0;
  int count = 0;
  // "Effect", "Chance" or "Passive".
  std::string sourceType;
  std::string chanceDescription;
};

// Multipliers from all sources of one name.
struct MultiplierContribution {
  std::string source;
  float value = 0;
  // The name.
  std::string description;
  // -1 for more than one die.
  int diceIndex = -1;
  int count = 0;
};

struct CostContribution {
  std::string name;
  int amount = 0;
  std::string description;
};

// Why a roll will be worth what the preview says.
struct ScoreBreakdownData {
  // Coins of all faces whose value is certain.
  int basePoints = 0;
  std::vector<DiceContribution> diceContributions;
  std::vector<BonusContribution> bonuses;
  std::vector<MultiplierContribution> multipliers;
  std::vector<CostContribution> costs;
  int subtotalBeforeMultiplier = 0;
  // Added to 1; 0 means no multiplier.
  float totalMultiplier = 0;
  int afterMultiplier = 0;
  int finalScore = 0;
  std::vector<ChanceEffectInfo> unresolvedChanceEffects;
};

ScoreBreakdownData BuildBreakdownData(RollResults results, const std::vector<ActivePassiveEffect>& passives,
                                      float totalMultiplier, int rotationCost);

}  // namespace DiceGame
