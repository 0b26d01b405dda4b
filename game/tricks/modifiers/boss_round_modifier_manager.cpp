#include "game/tricks/modifiers/boss_round_modifier_manager.h"

#include "engine/base/random.h"
#include "game/run/loan_shark_system.h"
#include "game/run/turn_state.h"
#include "game/tricks/locked_die.h"
#include "game/tricks/modifiers/breathing_tax_modifier.h"
#include "game/tricks/modifiers/face_memory_modifier.h"
#include "game/tricks/modifiers/locked_faces_modifier.h"
#include "game/tricks/modifiers/no_repeat_faces_modifier.h"
#include "game/tricks/modifiers/rotation_tax_modifier.h"

namespace DiceGame {

namespace {

Trick& PrepareRule(const Engine::Component& owner, const BossRoundModifierData& data) {
  using enum BossRoundModifierType;
  TrickText text{data.GetDisplayName(), data.GetDescription(), "Until this debt is paid", data.modifierColor};
  switch (data.modifierType) {
    case SingleUseFaces: return PrepareTrick<NoRepeatFacesModifier>(owner, text);
    case RotationTax: return PrepareTrick<RotationTaxModifier>(owner, text, data.maxRotationsCount);
    case LockedDice: return PrepareTrick<LockedDie>(owner, RuleSource::BossModifier, text);
    case BreathingTax:
      return PrepareTrick<BreathingTaxModifier>(owner, text, data.breathingTaxInitialSeconds,
                                                data.breathingTaxSubsequentSeconds);
    case FaceMemory: return PrepareTrick<FaceMemoryModifier>(owner, text);
    case LockedFaces: break;
  }
  return PrepareTrick<LockedFacesModifier>(owner, text, data.lockedFacesCount);
}

void End(std::vector<BossRoundModifier>& modifiers) {
  for (const BossRoundModifier& modifier : std::exchange(modifiers, {})) modifier.rule->End();
}

}  // namespace

void BossRoundModifierManager::Activated() {
  auto& shark = LoanSharkSystem::Instance();
  shark.OnDebtStarted.SubscribeWhileActive(this, [this](int) { HandleDebtStarted(); });
  shark.OnTableCompleted.SubscribeWhileActive(this, &BossRoundModifierManager::DeactivateModifiers);
  shark.OnRunCompleted.SubscribeWhileActive(this, &BossRoundModifierManager::DeactivateModifiers);
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, [this](GameState state) {
    if (state == GameState::GameOver) DeactivateModifiers();
  });
}

void BossRoundModifierManager::HandleDebtStarted() {
  DeactivateModifiers();
  const auto& shark = LoanSharkSystem::Instance();
  if (shark.GetCurrentDebtInTable() == 1) PreSelectModifiers(modifiersPerDebt);
  if (shark.IsCollectorsDebt()) ActivatePreSelectedModifiers();
}

void BossRoundModifierManager::PreSelectModifiers(int count) {
  End(upcomingModifiers);
  upcomingModifiers = Prepare(Draw(count));
  OnPlanChanged.Raise();
}

std::vector<BossRoundModifierData> BossRoundModifierManager::Draw(int count) const {
  std::vector<BossRoundModifierData> candidates = availableModifiers, drawn;
  std::erase_if(candidates, [this](const BossRoundModifierData& candidate) {
    return std::ranges::count(lastSelectedTypes, candidate.modifierType) > 0;
  });
  if (candidates.empty()) candidates = availableModifiers;
  while (!candidates.empty() && static_cast<int>(drawn.size()) < count) {
    const BossRoundModifierData pick = candidates[Engine::RulesRandom().Range(0, static_cast<int>(candidates.size()))];
    std::erase_if(candidates, [&](const auto& other) { return other.modifierType == pick.modifierType; });
    drawn.push_back(pick);
  }
  return drawn;
}

std::vector<BossRoundModifier> BossRoundModifierManager::Prepare(const std::vector<BossRoundModifierData>& modifiers) {
  std::vector<BossRoundModifier> prepared;
  lastSelectedTypes.clear();
  for (const BossRoundModifierData& data : modifiers) {
    prepared.push_back({data, &PrepareRule(*this, data)});
    lastSelectedTypes.push_back(data.modifierType);
  }
  return prepared;
}

void BossRoundModifierManager::ActivatePreSelectedModifiers() {
  if (upcomingModifiers.empty()) PreSelectModifiers(modifiersPerDebt);
  Activate(std::exchange(upcomingModifiers, {}));
}

void BossRoundModifierManager::ActivateModifiers(const std::vector<BossRoundModifierData>& modifiers) {
  DeactivateModifiers();
  Activate(Prepare(modifiers));
}

void BossRoundModifierManager::Activate(std::vector<BossRoundModifier> modifiers) {
  activeModifiers = std::move(modifiers);
  for (const BossRoundModifier& modifier : activeModifiers) modifier.rule->SetEnabled(true);
  OnPlanChanged.Raise();
}

void BossRoundModifierManager::DeactivateModifiers() {
  if (activeModifiers.empty()) return;
  End(activeModifiers);
  OnPlanChanged.Raise();
}

void BossRoundModifierManager::Reroll() {
  PreSelectModifiers(static_cast<int>(ShownModifiers().size()));
  if (!LoanSharkSystem::Instance().IsCollectorsDebt()) return;
  DeactivateModifiers();
  ActivatePreSelectedModifiers();
}

const std::vector<BossRoundModifier>& BossRoundModifierManager::ShownModifiers() const {
  return LoanSharkSystem::Instance().IsCollectorsDebt() && !activeModifiers.empty() ? activeModifiers
                                                                                    : upcomingModifiers;
}

std::string BossRoundModifierManager::GetDescription() const {
  std::string descriptions;
  for (const BossRoundModifier& modifier : ShownModifiers())
    descriptions += (descriptions.empty() ? "" : " • ") + modifier.data.GetDescription();
  return descriptions;
}

Engine::Color BossRoundModifierManager::GetColor() const {
  const auto& shown = ShownModifiers();
  return shown.empty() ? Engine::Color() : shown.front().data.modifierColor;
}

}  // namespace DiceGame
