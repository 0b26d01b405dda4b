#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that bend the run while their face lies on a die, and may add up. The first such face on the dice
// decides for all whether they do.
class StackingEffect : public DiceFaceEffect {
 public:
  explicit StackingEffect(std::string_view keyword = "", bool allowStacking = true)
      : DiceFaceEffect(keyword), allowStacking(Bind(&this->allowStacking, "allowStacking", allowStacking)) {}

  int Change(Amount amount, int value, const DiceFaceInstance& self,
             std::span<const FaceInstancePtr> placed) const override {
    return amount == ChangedAmount() && Counts(self, placed) ? ChangeOnce(value) : value;
  }
  EffectCategory GetCategory() const override { return EffectCategory::Utility; }

 protected:
  virtual Amount ChangedAmount() const = 0;
  // What one face makes of it.
  virtual int ChangeOnce(int value) const = 0;
  std::string_view StackingMarker() const { return allowStacking ? " (stacks)" : " (doesn't stack)"; }

 private:
  bool Counts(const DiceFaceInstance& self, std::span<const FaceInstancePtr> placed) const {
    const auto first = std::ranges::find_if(placed, [&](const FaceInstancePtr& face) {
      return face->Effect() && face->Effect()->TypeName() == TypeName();
    });
    if (first == placed.end() || first->get() == &self) return true;
    return static_cast<const StackingEffect*>((*first)->Effect())->allowStacking;
  }

  bool allowStacking;
};

}  // namespace DiceGame
