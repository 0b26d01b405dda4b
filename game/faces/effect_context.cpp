/*
 * Bundles a turn's results, dice and number, and finds a face's result by address, so another
 * instance of the same face doesn't match.
 */
#include "game/faces/effect_context.h"

namespace DiceGame {

EffectContext::EffectContext(RollResults results, std::vector<DiceInstanceData*> dice, int turnNumber)
    : results(results), allDice(std::move(dice)), turnNumber(turnNumber) {}

const DiceRollResult* EffectContext::FindResult(const DiceFaceInstance& instance) const {
  for (const DiceRollResult& result : results)
    if (result.faceInstance.get() == &instance) return &result;
  return nullptr;
}

}  // namespace DiceGame
