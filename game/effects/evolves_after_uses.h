/*
 * Provides the use limit and the texts for faces that become another one after enough uses. It
 * reads the current count from the instance and compares it with maxUses, but neither raises the
 * count nor replaces the face. Subclasses must name the goal and can reword the row text and the
 * announcement.
 */
#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules by which a face becomes another one, once it was selected often enough.
class EvolvesAfterUsesEffect : public DiceFaceEffect {
 public:
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    Notify(instance, NotificationType::Evolution, Announcement(), format("{}/{}", instance.CurrentUses(), maxUses));
  }
  bool UsesUsesSystem() const override { return true; }
  int GetMaxUses() const override { return maxUses; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int uses = instance.CurrentUses();
    return IsReady(uses) ? "Ready to evolve to " + Goal()
                         : format("Progress: {}/{} - Evolves to {}", uses, maxUses, Goal());
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    const int uses = result.faceInstance->CurrentUses();
    // A preview is judged by the uses expected after the turn. With a maximum of 3, a face at 2
    // uses and a prediction of 3 already reads as ready; without preview data it shows 2/3.
    return IsReady(result.HasPreviewData() ? result.predictedUsesAfterTurn : uses)
               ? "Ready: " + GoalInRow(true)
               : format("Progress: {}/{} ({})", uses, maxUses, GoalInRow(false));
  }

 protected:
  explicit EvolvesAfterUsesEffect(std::string_view keyword, Engine::Limits uses = Engine::AtLeast(1))
      : DiceFaceEffect(keyword), maxUses(Bind(&maxUses, "maxUses", 3, uses)) {}

  // A count beyond the maximum is ready, too.
  bool IsReady(int uses) const { return uses >= maxUses; }
  // What it becomes, in plain words.
  virtual std::string Goal() const = 0;
  // Subclasses can word the goal differently before and after it is within reach.
  virtual std::string GoalInRow(bool /*isReady*/) const { return Goal(); }
  virtual std::string Announcement() const { return "Evolves to " + Goal(); }

  int maxUses;
};

}  // namespace DiceGame
