#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules by which a face becomes another one, once it was selected often enough.
class EvolvesAfterUsesEffect : public DiceFaceEffect {
 public:
  using DiceFaceEffect::DiceFaceEffect;

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    if (!IsReady(instance.CurrentUses()))
      Notify(instance, NotificationType::Evolution, Announcement(), format("{}/{}", instance.CurrentUses(), maxUses));
  }
  bool UsesUsesSystem() const override { return true; }
  int GetMaxUses() const override { return maxUses; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return format("Progress: {}/{} - Evolves to {}", instance.CurrentUses(), maxUses, Goal());
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    const int now = result.faceInstance->CurrentUses();
    const int uses = result.HasPreviewData() ? result.predictedUsesAfterTurn : now;
    if (IsReady(uses)) return "Ready: " + Goal();
    return format("Progress: {}{}/{} ({})", uses > now ? format("{} → ", now) : "", uses, maxUses, Goal());
  }

 protected:
  bool IsReady(int uses) const { return uses >= maxUses; }
  // What it becomes, in plain words.
  virtual std::string Goal() const = 0;
  virtual std::string Announcement() const { return "Evolves to " + Goal(); }

  int maxUses = Bind(&maxUses, "maxUses", 3, Engine::AtLeast(1));
};

}  // namespace DiceGame
