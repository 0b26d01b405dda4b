#pragma once

#include "game/effects/breaking_faces.h"

namespace DiceGame {

// Base of rules by which a face becomes another one instead of breaking, even where something protects it. Which one
// was decided when it came onto its die.
class TransformsWhenBrokenEffect : public EffectWithSelfValue {
 public:
  TransformsWhenBrokenEffect() : EffectWithSelfValue("Transform") {}

  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    if (!instance.Successor()) instance.SetSuccessor(DrawSuccessor());
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.IsMarkedToBreak() ? instance.Successor() : nullptr;
  }
  int GetProcessingPriority() const override { return AfterAllBreaks; }
  bool IsOnBreakEffect() const override { return true; }

  bool WorksWhenLocked() const override { return true; }
  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GetEvolutionMessage(const DiceFaceData& from, const DiceFaceInstance& to) const override {
    return TurnedInto(from, to);
  }

 protected:
  virtual const DiceFaceData* DrawSuccessor() const = 0;
};

}  // namespace DiceGame
