/*
 * Sums up an open chance for the preview and keeps an assumed outcome in the face's state, where
 * effects can read it back through AssumedLuck.
 */
#include "game/faces/chance_effect.h"

#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

static constexpr std::string_view LuckKey = "assumedLuck";

ChanceEffectInfo IChanceEffect::DescribeChance(const DiceRollResult& result) const {
  ChanceEffectInfo info;
  // A roll of this one result, so the estimate leaves out what other faces would add.
  const RollResults alone(&result, 1);
  const float multiplier = GetExpectedMultiplier(result, alone);
  const int coins = GetExpectedValue(result, alone);
  info.isMultiplier = multiplier > 0;
  // A multiplier takes precedence: with 2x and 5 coins expected, only the 2x is reported.
  info.isBonus = !info.isMultiplier && coins > 0;
  if (info.isMultiplier) info.chanceDescription = fmt::format("Chance for +{}x multi", Engine::Trimmed(multiplier, 1));
  if (info.isBonus) info.chanceDescription = fmt::format("Chance for +{}", Engine::Money(coins));
  info.potentialValue = info.isMultiplier ? multiplier : static_cast<float>(std::max(0, coins));
  return info;
}

const IChanceEffect* IChanceEffect::Of(const DiceFaceData* face) {
  // A face without an effect gives null too, since dynamic_cast passes null through.
  return face ? dynamic_cast<const IChanceEffect*>(face->GetEffect()) : nullptr;
}

void IChanceEffect::Assume(DiceFaceInstance& instance, Luck luck) { instance.SetState(LuckKey, luck); }

Luck IChanceEffect::AssumedLuck(const DiceFaceInstance& instance) { return instance.GetState(LuckKey, Luck::Open); }

}  // namespace DiceGame
