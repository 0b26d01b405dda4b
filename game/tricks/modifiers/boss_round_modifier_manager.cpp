/*
 * Draws a plan of modifiers at a table's first debt, prepares them as tricks, and enables them
 * when the collector's debt starts. Prepared tricks wait in upcomingModifiers and move to
 * activeModifiers once they are switched on; whichever list holds them must end them. A payment, a
 * game over or the next debt ends the active ones. Listeners learn of changes to either list
 * through OnPlanChanged.
 */
#include "game/tricks/modifiers/boss_round_modifier_manager.h"

#include "engine/base/random.h"
#include "game/run/loan_shark_system.h"
#include "game/run/turn_state.h"

namespace DiceGame {

namespace {

void End(std::vector<Trick*>& modifiers) {
  // The list is emptied before the first End, so code that End runs can't find a trick there that
  // is already ending.
  for (Trick* modifier : std::exchange(modifiers, {})) modifier->End();
}

}  // namespace

void BossRoundModifierManager::Activated() {
  auto& shark = LoanSharkSystem::Instance();
  shark.OnDebtStarted.SubscribeWhileActive(this, [this](int) { HandleDebtStarted(); });
  // What the player gets before the next table goes wherever he likes.
  shark.OnPaymentMade.SubscribeWhileActive(this, [this](int) { DeactivateModifiers(); });
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, [this](GameState state) {
    if (state == GameState::GameOver) DeactivateModifiers();
  });
}

void BossRoundModifierManager::HandleDebtStarted() {
  DeactivateModifiers();
  const auto& shark = LoanSharkSystem::Instance();
  // Planning comes before activation, so a table whose first debt is already the collector's gets
  // its plan and has it enabled in the same call.
  if (shark.GetCurrentDebtInTable() == 1) PreSelectModifiers();
  if (shark.IsCollectorsDebt()) ActivatePreSelectedModifiers();
}

void BossRoundModifierManager::PreSelectModifiers() {
  // A plan that was never enabled still holds prepared tricks, which must end before the list is
  // overwritten.
  End(upcomingModifiers);
  upcomingModifiers = Prepare(Draw());
  OnPlanChanged.Raise();
}

std::vector<BossRoundModifierData> BossRoundModifierManager::Draw() const {
  std::vector<BossRoundModifierData> candidates = availableModifiers, drawn;
  std::erase_if(candidates, [this](const auto& candidate) {
    return std::ranges::count(lastSelectedTypes, candidate->TypeName()) > 0;
  });
  // If the last plan used up every kind, the bar on repeats is lifted; a single available kind
  // thus comes each time.
  if (candidates.empty()) candidates = availableModifiers;
  while (!candidates.empty() && static_cast<int>(drawn.size()) < modifiersPerDebt) {
    const BossRoundModifierData pick = candidates[Engine::RulesRandom().Range(0, static_cast<int>(candidates.size()))];
    // Dropping the whole kind, not just the entry, keeps kinds apart and lets the loop end: three
    // kinds with modifiersPerDebt at 5 give three. The pick is a copy because this erase moves the
    // elements.
    std::erase_if(candidates, [&](const auto& other) { return other->TypeName() == pick->TypeName(); });
    drawn.push_back(pick);
  }
  return drawn;
}

std::vector<Trick*> BossRoundModifierManager::Prepare(const std::vector<BossRoundModifierData>& modifiers) {
  std::vector<Trick*> prepared;
  // Draw has read the old kinds by now. Modifiers handed to ActivateModifiers are recorded here
  // too, so the next draw avoids them as well.
  lastSelectedTypes.clear();
  for (const BossRoundModifierData& data : modifiers) {
    prepared.push_back(&data->Prepare(*this));
    lastSelectedTypes.push_back(data->TypeName());
  }
  return prepared;
}

void BossRoundModifierManager::ActivatePreSelectedModifiers() {
  // The plan is used up once activated, so a second activation needs a fresh one.
  if (upcomingModifiers.empty()) PreSelectModifiers();
  Activate(std::exchange(upcomingModifiers, {}));
}

void BossRoundModifierManager::ActivateModifiers(const std::vector<BossRoundModifierData>& modifiers) {
  DeactivateModifiers();
  Activate(Prepare(modifiers));
}

void BossRoundModifierManager::Activate(std::vector<Trick*> modifiers) {
  activeModifiers = std::move(modifiers);
  for (Trick* modifier : activeModifiers) modifier->SetEnabled(true);
  OnPlanChanged.Raise();
}

void BossRoundModifierManager::DeactivateModifiers() {
  if (activeModifiers.empty()) return;
  End(activeModifiers);
  OnPlanChanged.Raise();
}

void BossRoundModifierManager::Reroll() {
  // Outside the collector's debt the new plan just waits. During it, the running modifiers end
  // before the new ones are enabled.
  PreSelectModifiers();
  if (!LoanSharkSystem::Instance().IsCollectorsDebt()) return;
  DeactivateModifiers();
  ActivatePreSelectedModifiers();
}

const std::vector<Trick*>& BossRoundModifierManager::ShownModifiers() const {
  // Modifiers activated during another debt aren't shown; the upcoming plan is.
  return LoanSharkSystem::Instance().IsCollectorsDebt() && !activeModifiers.empty() ? activeModifiers
                                                                                    : upcomingModifiers;
}

std::string BossRoundModifierManager::GetDescription() const {
  std::string descriptions;
  for (const Trick* modifier : ShownModifiers())
    descriptions += (descriptions.empty() ? "" : " • ") + modifier->Text().description;
  return descriptions;
}

std::string BossRoundModifierManager::GetExplanation() const {
  std::string explanations;
  // Modifiers without an explanation are passed over, so they leave no stray spaces.
  for (const Trick* modifier : ShownModifiers())
    if (const std::string own = modifier->GetExplanation(); !own.empty())
      explanations += (explanations.empty() ? "" : " ") + own;
  return explanations;
}

Engine::Color BossRoundModifierManager::GetColor() const {
  const auto& shown = ShownModifiers();
  // With several modifiers, the first one sets the colour.
  return shown.empty() ? Engine::Color() : shown.front()->Text().color;
}

}  // namespace DiceGame
