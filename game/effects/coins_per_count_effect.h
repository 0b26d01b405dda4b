#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that pay so many coins for each of something that can be counted at any time.
class CoinsPerCountEffect : public EffectWithSelfValue {
 public:
  using EffectWithSelfValue::EffectWithSelfValue;

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.faceInstance) return 0;
    return Engine::SaturatingAdd(EffectWithSelfValue::CalculatePoints(result, allResults), Bonus(*result.faceInstance));
  }
  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }

 protected:
  virtual int Count(const DiceFaceInstance& own) const = 0;
  virtual int CoinsEach() const = 0;
  int Bonus(const DiceFaceInstance& own) const { return Count(own) * CoinsEach(); }
};

}  // namespace DiceGame
