#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Base of rules that bend the run while their face lies on a die, and may add up. The one that came first decides for
// all whether they do.
class StackingEffect : public DiceFaceEffect {
 public:
  explicit StackingEffect(std::string_view keyword = "", bool allowStacking = true)
      : DiceFaceEffect(keyword), allowStacking(Bind(&this->allowStacking, "allowStacking", allowStacking)) {}

  int Change(Amount amount, int value, const DiceFaceInstance& self,
             std::span<const FaceInstancePtr> placed) const override {
    return amount == ChangedAmount() && Counts(self, placed) ? ChangeOnce(value) : value;
  }
  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    int latest = 0;
    for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces())
      latest = std::max(latest, face->GetState<int>(ComingKey));
    instance.SetState(ComingKey, latest + 1);
  }
  bool WorksWhenLocked() const override { return true; }
  EffectCategory GetCategory() const override { return EffectCategory::Utility; }

 protected:
  virtual Amount ChangedAmount() const = 0;
  // What one face makes of it.
  virtual int ChangeOnce(int value) const = 0;
  // The lowest decides, and among equals the first on the dice.
  virtual int RankOf(const DiceFaceInstance& face) const { return face.GetState<int>(ComingKey); }
  std::string_view StackingMarker() const { return allowStacking ? " (stacks)" : " (doesn't stack)"; }

 private:
  static constexpr std::string_view ComingKey = "coming";

  bool Counts(const DiceFaceInstance& self, std::span<const FaceInstancePtr> placed) const {
    const DiceFaceInstance* first = nullptr;
    for (const FaceInstancePtr& face : placed)
      if (face->Effect() && face->Effect()->TypeName() == TypeName() && (!first || RankOf(*face) < RankOf(*first)))
        first = face.get();
    return !first || first == &self || static_cast<const StackingEffect*>(first->Effect())->allowStacking;
  }

  bool allowStacking;
};

}  // namespace DiceGame
