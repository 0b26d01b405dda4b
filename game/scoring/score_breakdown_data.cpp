/*
 * Takes a scored roll apart into the entries that explain it. Each die is split into its face's
 * own coins and what was added, then filed under its name among bonuses, multipliers or open
 * chances, where entries of one name merge. Passive bonuses join the same list as those of the
 * dice. The totals are then worked out from these entries, so the bonuses must be complete before
 * the subtotal is taken.
 */
#include "game/scoring/score_breakdown_data.h"

#include "engine/base/numbers.h"
#include "game/run/score_system.h"

using namespace Engine;

namespace DiceGame {

namespace {

// The entry of this name; a new one goes to the end of the list.
template <class Entry>
Entry& Named(std::vector<Entry>& entries, std::string Entry::*key, const std::string& name) {
  auto found = std::ranges::find(entries, name, key);
  if (found != entries.end()) return *found;
  // A new entry has count 0, by which the callers tell that it is new. The reference holds only
  // until the list grows again.
  entries.emplace_back().*key = name;
  return entries.back();
}

void AddBonus(ScoreBreakdownData& data, const std::string& name, const char* sourceType, int amount,
              const std::string& chanceDescription = "", int atStake = 0) {
  BonusContribution& bonus = Named(data.bonuses, &BonusContribution::effectName, name);
  // The first contributor names the source; later ones of the same name only add to it.
  if (bonus.count++ == 0) bonus.sourceType = sourceType;
  if (bonus.chanceDescription.empty()) bonus.chanceDescription = chanceDescription;
  bonus.totalBonus = SaturatingAdd(bonus.totalBonus, amount);
  bonus.atStake = SaturatingAdd(bonus.atStake, atStake);
}

void AddMultiplier(ScoreBreakdownData& data, const DiceContribution& die) {
  MultiplierContribution& multiplier = Named(data.multipliers, &MultiplierContribution::description, die.effectName);
  if (multiplier.count++ == 0) {
    multiplier.source = fmt::format("Dice {}", die.diceIndex + 1);
    multiplier.diceIndex = die.diceIndex;
  } else {
    multiplier.diceIndex = -1;
  }
  multiplier.value += die.multiplierContribution;
}

void AddChance(ScoreBreakdownData& data, const ChanceEffectInfo& chance) {
  ChanceEffectInfo& known = Named(data.unresolvedChanceEffects, &ChanceEffectInfo::effectName, chance.effectName);
  // Saved first, as the assignment below overwrites the whole entry, count included.
  const int count = known.count;
  if (count == 0 || !chance.chanceDescription.empty()) known = chance;
  known.count = count + 1;
}

DiceContribution ContributionOf(const DiceRollResult& result, int index) {
  DiceContribution die;
  die.diceIndex = index;
  die.result = result;
  // Some rules replace the face's own coins, maybe with nothing.
  const int own = result.landedFace->GetEffectiveCoinValue(result.faceInstance.get());
  // With 5 own coins, 8 points make 5 and 3, while 2 points make 2 and 0, so the two parts add up
  // to the points. While the value is open, all own coins stand here and AddDie counts none of
  // them.
  die.baseValue = CountsNow(result) ? std::min(own, result.points) : own;
  die.bonusValue = result.points - die.baseValue;
  die.multiplierContribution = result.multiplier;
  die.effectName = result.landedFace->GetDisplayName();
  die.hasUnresolvedChance = result.hasUnresolvedChance;
  die.hasDeterministicValue = result.hasUnresolvedChance && CountsNow(result);
  return die;
}

void AddDie(ScoreBreakdownData& data, const DiceContribution& die) {
  const DiceRollResult& result = die.result;
  if (CountsNow(result)) {
    data.basePoints = SaturatingAdd(data.basePoints, die.baseValue);
    const int atStake = result.hasUnresolvedChance ? 0 : result.pointsAtStake;
    if (die.bonusValue != 0 || atStake > 0) AddBonus(data, die.effectName, "Effect", die.bonusValue, "", atStake);
    if (die.multiplierContribution > 0) AddMultiplier(data, die);
  }
  if (!result.hasUnresolvedChance) return;
  // Scoring sets the flag only on faces that have a chance effect, so there is one to ask.
  ChanceEffectInfo chance = IChanceEffect::Of(result.landedFace)->DescribeChance(result);
  chance.effectName = die.effectName;
  // What is certain stands above already; only the coins or the multiplier at stake are left to tell.
  if (die.hasDeterministicValue && chance.isBonus)
    AddBonus(data, die.effectName, "Chance", 0, chance.chanceDescription);
  else if (!die.hasDeterministicValue || chance.isMultiplier)
    AddChance(data, chance);
}

}  // namespace

ScoreBreakdownData BuildBreakdownData(RollResults results, const std::vector<ActivePassiveEffect>& passives,
                                      float totalMultiplier, int rotationCost) {
  ScoreBreakdownData data;
  for (size_t i = 0; i < results.size(); ++i) {
    // Empty sides are left out, but i still counts them: with the middle of three dice empty, the
    // others stay 0 and 2.
    if (!results[i].landedFace) continue;
    data.diceContributions.push_back(ContributionOf(results[i], static_cast<int>(i)));
    AddDie(data, data.diceContributions.back());
  }
  for (const ActivePassiveEffect& passive : passives) {
    const std::string& title = passive.faceInstance->Title();
    AddBonus(data, title.empty() ? "Etched" : title, "Passive", passive.bonusAmount);
  }

  data.subtotalBeforeMultiplier = data.basePoints;
  for (const BonusContribution& bonus : data.bonuses)
    data.subtotalBeforeMultiplier = SaturatingAdd(data.subtotalBeforeMultiplier, bonus.totalBonus);
  data.totalMultiplier = totalMultiplier;
  // Base 10 and bonus 4 with a multiplier of 0.5 give 14 x 1.5 = 21; a rotation cost of 3 then
  // leaves 18.
  data.afterMultiplier = RollScore(data.subtotalBeforeMultiplier, totalMultiplier);
  if (rotationCost > 0) data.costs.push_back({"Rotation Cost", rotationCost, "Cost for rotating dice faces"});
  // A cost above the score gives 0, not a debt.
  data.finalScore = std::max(0, data.afterMultiplier - rotationCost);
  return data;
}

}  // namespace DiceGame
