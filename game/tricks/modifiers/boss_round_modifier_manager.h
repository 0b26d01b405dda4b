#pragma once

#include "game/run/collector_plan.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Plans at each table's start what will make its last debt harder, lets it loose when that debt begins, and ends it
// when that is paid.
class BossRoundModifierManager final : public CollectorPlan {
 public:
  static BossRoundModifierManager& Instance() {
    return static_cast<BossRoundModifierManager&>(CollectorPlan::Instance());
  }

  // What plans are drawn from, and how many modifiers each has. Two of one kind never meet.
  std::vector<BossRoundModifierData> availableModifiers = BossRoundModifierPool::Instance().availableModifiers;
  int modifiersPerDebt = BossRoundModifierPool::Instance().modifiersPerDebt;

  std::string GetDescription() const override;
  std::string GetExplanation() const override;
  Engine::Color GetColor() const override;
  // Another plan, of other kinds where there are any.
  void Reroll() override;

  const std::vector<Trick*>& GetActiveModifiers() const { return activeModifiers; }
  // These bend the running debt, whichever it is, until it ends.
  void ActivateModifiers(const std::vector<BossRoundModifierData>& modifiers);
  void DeactivateModifiers();

  void Activated() override;

 private:
  void HandleDebtStarted();
  void PreSelectModifiers();
  void ActivatePreSelectedModifiers();
  void Activate(std::vector<Trick*> modifiers);
  std::vector<BossRoundModifierData> Draw() const;
  std::vector<Trick*> Prepare(const std::vector<BossRoundModifierData>& modifiers);
  const std::vector<Trick*>& ShownModifiers() const;

  std::vector<Trick*> activeModifiers;
  std::vector<Trick*> upcomingModifiers;
  // Not drawn again at once.
  std::vector<BossRoundModifierType> lastSelectedTypes;
};

}  // namespace DiceGame
