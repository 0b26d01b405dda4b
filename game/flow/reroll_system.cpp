/*
 * Sells one further throw of landed dice for pips. Both requests end in Reroll, which checks the
 * allowance and the purse, runs the caller's throw and takes the price only once that throw has
 * begun. The allowance, hasRerolledThisRoll, is used up there and comes back with the next
 * ordinary roll. Whether a reroll can be had is worked out again after a roll, a reroll or a
 * change of pips, and told only when the answer flips.
 */
#include "game/flow/reroll_system.h"

#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/flow/game_state_manager.h"
#include "game/run/currency_system.h"
#include "game/run/run_rule.h"
#include "game/run/run_terms.h"

namespace DiceGame {

using Engine::Log::Info;
using Engine::Log::Warning;

void RerollSystem::Created() {
  DiceRollSystem::Instance().OnRollStarted.Subscribe(this, &RerollSystem::HandleRollStarted);
  CurrencySystem::Instance().OnPipsChanged.Subscribe(this, [this](int) { AnnounceAvailability(); });
}

int RerollSystem::GetRerollCost() const { return Ruled(Amount::RerollPrice, RunTerms::Instance().baseRerollCost); }

bool RerollSystem::IsRerollAvailable() const {
  return !hasRerolledThisRoll && CurrencySystem::Instance().CanAfford(GetRerollCost());
}

bool RerollSystem::RequestReroll() { return RequestSelectiveReroll(DiceRollSystem::Instance().GetAllDiceData()); }

bool RerollSystem::RequestSelectiveReroll(const std::vector<DiceInstanceData*>& selectedDice) {
  if (selectedDice.empty()) {
    Warning("[RerollSystem] Cannot selective reroll: No dice selected!");
    return false;
  }
  const std::optional<int> price = Reroll([&selectedDice] {
    DiceRollSystem& dice = DiceRollSystem::Instance();
    GameStateManager& turn = GameStateManager::Instance();
    const bool isChoosing = turn.GetCurrentState() == GameState::SelectingFace;
    // The order counts: the turn leaves SelectingFace only when the dice lie still, and they are
    // thrown only when the turn has accepted Rolling.
    return isChoosing && dice.AreAllDiceSettled() && turn.TransitionToState(GameState::Rolling) &&
           dice.RollSelectedDice(selectedDice);
  });
  if (price) Info("[RerollSystem] Selective rerolling {} dice! Spent {} pips.", selectedDice.size(), *price);
  return price.has_value();
}

std::optional<int> RerollSystem::Reroll(const std::function<bool()>& throwDice) {
  if (!IsRerollAvailable()) {
    Info("[RerollSystem] Cannot selective reroll: Not available (hasRerolledThisRoll={})",
         hasRerolledThisRoll ? "True" : "False");
    return std::nullopt;
  }
  // Pips are taken last: until the dice fly, anything may still refuse. The price is asked before: a rule that makes
  // one reroll free may be used up by it.
  const int price = GetRerollCost();
  // An OnRollStarted raised inside throwDice must not count as a new roll, or HandleRollStarted
  // would renew the allowance.
  isProcessingReroll = true;
  const bool isThrown = throwDice();
  isProcessingReroll = false;
  if (!isThrown) return std::nullopt;
  // Set before the pips go, so that AnnounceAvailability, called through OnPipsChanged, already
  // finds the reroll used up.
  hasRerolledThisRoll = true;
  CurrencySystem::Instance().SpendPips(price);
  AnnounceAvailability();
  return price;
}

void RerollSystem::HandleRollStarted() {
  if (isProcessingReroll) return;
  hasRerolledThisRoll = false;
  AnnounceAvailability();
}

void RerollSystem::AnnounceAvailability() {
  bool isAvailable = IsRerollAvailable();
  // The new value is stored before the event: false to true raises once, a second true stays
  // silent.
  if (std::exchange(lastKnownAvailability, isAvailable) != isAvailable) OnRerollAvailabilityChanged.Raise(isAvailable);
}

}  // namespace DiceGame
