#pragma once

#include "engine/base/random.h"
#include "game/effects/effect.h"
#include "game/faces/chance_effect.h"

namespace DiceGame {

// Base of rules that hit or miss. It is drawn once a turn, and known until the turn ends.
class ChanceBasedEffect : public DiceFaceEffect, public IChanceEffect {
 public:
  void ResolveChance(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    if (IsChanceResolved(instance)) return;
    const int chance = ChancePercent(instance);
    const bool isHit = chance >= 100 || Engine::RulesRandom().Range(1, 101) <= chance;
    instance.SetState(OutcomeKey, isHit ? Luck::Good : Luck::Bad);
    OnDrawn(instance);
  }
  bool IsChanceResolved(const DiceFaceInstance& instance) const { return GetOutcome(instance) != Luck::Open; }
  void OnTurnEnd(DiceFaceInstance& instance) const override { instance.SetState(OutcomeKey, Luck::Open); }

  // The face's own coins are certain.
  bool HasDeterministicValueDespiteChance() const override { return true; }
  int GetExpectedValue(const DiceRollResult& result, RollResults) const override {
    return GetEffectiveCoinValue(result);
  }

 protected:
  using DiceFaceEffect::DiceFaceEffect;

  static Luck GetOutcome(const DiceFaceInstance& instance) { return instance.GetState(OutcomeKey, Luck::Open); }
  bool IsHit(const DiceFaceInstance& instance) const {
    const Luck luck = AssumedLuck(instance);
    if (luck == Luck::Open) return GetOutcome(instance) == Luck::Good;
    const int chance = ChancePercent(instance);
    return chance >= 100 || (luck == Luck::Good && chance > 0);
  }
  // The draw is known, and the face about to be scored.
  virtual void OnDrawn(DiceFaceInstance&) const {}
  // From 0, never, to 100, always.
  virtual int ChancePercent(const DiceFaceInstance& instance) const = 0;

 private:
  static constexpr std::string_view OutcomeKey = "chanceOutcome";
};

}  // namespace DiceGame
