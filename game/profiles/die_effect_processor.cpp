/*
 * Passes the events and figures of a run on to the effects of its dice. Created settles which
 * profile holds and subscribes to debts, turn states and shops; it must come before the other
 * calls where no profile was given. The handlers keep the debt's history in one DebtSoFar, and
 * Change shows the effects a copy of it.
 */
#include "game/profiles/die_effect_processor.h"

#include "engine/base/attempt.h"
#include "game/faces/amount.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "game/services/stats_collector.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

void DieEffectProcessor::Created() {
  if (!profile) {
    // A copy, so a later choice in the menu doesn't touch this run.
    profile = DiceProfileManager::Instance().GetCurrentProfile();
    StatsCollector::Instance().diceProfileID = profile->profileID;
  }
  LoanSharkSystem::Instance().OnDebtStarted.Subscribe(this, [this](int) { HandleDebtStarted(); });
  TurnState::Instance().OnStateChanged.Subscribe(this, &DieEffectProcessor::HandleStateChanged);
  ShopSystem::Instance().OnShopOpening.Subscribe(this, &DieEffectProcessor::HandleShopOpening);
}

// One effect that fails stops neither the others nor the run.
template <class Work>
void DieEffectProcessor::ForEachEffect(Work work) const {
  for (const auto& effect : profile->dieEffects)
    Engine::Attempt("DieEffectProcessor", effect->displayName, [&] { work(*effect); });
}

int DieEffectProcessor::Change(Amount amount, int value) const {
  // The copy is shared by all effects of one question and dropped after it. With two
  // FreeRerollsEffects, one reroll made and a price of 5, the first takes that reroll off and
  // leaves 5, the second sees 0 rerolls and makes the price 0. After two rerolls both find one to
  // take off, and 5 stays.
  ForEachEffect([&, past = debt](const DieEffect& effect) mutable { value = effect.Change(amount, value, past); });
  return value;
}

void DieEffectProcessor::NotifyRunStart() const {
  // One pass over all effects for each kind of addition, so their order in content doesn't matter
  // between kinds. Gilding comes last because it picks from the faces already lying on the dice.
  for (const auto addition : {&DieEffect::AddFaces, &DieEffect::AddDice, &DieEffect::GildFaces})
    ForEachEffect(std::mem_fn(addition));
}

void DieEffectProcessor::HandleDebtStarted() {
  // Cleared first, so that no effect meets the new debt with the old one's rerolls or shop.
  debt = {};
  if (LoanSharkSystem::Instance().IsCollectorsDebt()) ForEachEffect(std::mem_fn(&DieEffect::OnCollectorsDebt));
}

void DieEffectProcessor::HandleStateChanged(GameState state) {
  // From choosing faces, only a reroll goes back to the throw.
  const bool isReroll = state == GameState::Rolling && lastState == GameState::SelectingFace;
  // A reroll that already costs nothing by RuledBefore isn't counted, and so doesn't use up a free
  // one.
  if (isReroll && RuledBefore(source, Amount::RerollPrice, RunTerms::Instance().baseRerollCost) > 0) ++debt.rerolls;
  lastState = state;
}

void DieEffectProcessor::HandleShopOpening(ShopWishes& wishes) {
  // Sets the flag and reads its old value in one step: the debt's second shop finds true and
  // leaves.
  if (std::exchange(debt.hadShop, true)) return;
  ForEachEffect([&wishes](const DieEffect& effect) { effect.OnFirstShop(wishes); });
}

}  // namespace DiceGame
