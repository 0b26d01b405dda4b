/*
 * Holds the pips of a run and reports each change through events. Gains pass through the run's
 * rules, while refunds and direct settings do not. The balance changes at once; only the report of
 * what was earned waits for the end of the frame when batching is on.
 */
#include "game/run/currency_system.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/run/run_rule.h"
#include "game/run/run_terms.h"

using namespace Engine;

namespace DiceGame {

int CurrencySystem::GainOf(int amount) { return amount > 0 ? Ruled(Amount::Pips, amount) : 0; }

// Awards of 5 and 3 in one frame raise OnPipsChanged twice but OnPipsEarned once, with 8. The pips
// can be spent before that report. isBatchingActive tells that a flush is already waiting, so
// later awards only add to the batch.
int CurrencySystem::AwardPips(int amount) {
  amount = GainOf(amount);
  if (amount == 0) return 0;
  currentPips = SaturatingAdd(currentPips, amount);
  if (enableBatching) {
    batchedPipGains = SaturatingAdd(batchedPipGains, amount);
    if (!isBatchingActive) StartRoutine(this, FlushAtEndOfFrame());
  } else {
    OnPipsEarned.Raise(amount);
  }
  OnPipsChanged.Raise(currentPips);
  return amount;
}

// Two rules may act here: RoundPips on the base figure, then Pips inside AwardPips on the
// multiplied and rounded one.
void CurrencySystem::AwardRoundCompletionPips(float bonusMultiplier) {
  const int pips = Ruled(Amount::RoundPips, RunTerms::Instance().pipsPerRound);
  AwardPips(Round(static_cast<float>(pips) * bonusMultiplier));
}

bool CurrencySystem::SpendPips(int amount) {
  if (amount == 0) {
    Log::Info("[CurrencySystem] Item is FREE (0 pips) - no pips spent!");
    OnPipsSpent.Raise(0);
    return true;
  }
  // This must come before CanAfford, which any negative amount would pass; subtracting it would
  // then fill the wallet.
  if (amount < 0) {
    Log::Warning("[CurrencySystem] Cannot spend negative pips!");
    return false;
  }
  if (!CanAfford(amount)) {
    Log::Warning("[CurrencySystem] Not enough pips! Need {}, have {}", amount, currentPips);
    return false;
  }
  currentPips -= amount;
  OnPipsSpent.Raise(amount);
  OnPipsChanged.Raise(currentPips);
  Log::Info("[CurrencySystem] Spent {} pips. Remaining: {}", amount, currentPips);
  return true;
}

void CurrencySystem::RefundPips(int amount) {
  if (amount <= 0) {
    Log::Warning("[CurrencySystem] Cannot refund 0 or negative pips!");
    return;
  }
  currentPips = SaturatingAdd(currentPips, amount);
  OnPipsRefunded.Raise(amount);
  OnPipsChanged.Raise(currentPips);
  Log::Info("[CurrencySystem] Refunded {} pips. Total: {}", amount, currentPips);
}

void CurrencySystem::SetPips(int amount) {
  currentPips = std::max(0, amount);
  OnPipsChanged.Raise(currentPips);
}

void CurrencySystem::Reset() {
  // Dropped first, so that a flush still waiting doesn't report gains from before the reset.
  batchedPipGains = 0;
  SetPips(0);
}

// A wallet that is switched off has no end of frame any more.
void CurrencySystem::Deactivated() { FlushBatchedPipGains(); }

Routine CurrencySystem::FlushAtEndOfFrame() {
  isBatchingActive = true;
  co_await EndOfFrame();
  FlushBatchedPipGains();
}

void CurrencySystem::FlushBatchedPipGains() {
  // Whoever hears of it may award more, as a goal does that it meets.
  while (batchedPipGains > 0) {
    // The batch is emptied before listeners are told, so what they award in turn lands in a new
    // batch, and the loop reports that too.
    const int gain = std::exchange(batchedPipGains, 0);
    Log::Info("[CurrencySystem] Batched pip gain: +{} pips (from multiple sources)", gain);
    OnPipsEarned.Raise(gain);
  }
  isBatchingActive = false;
}

}  // namespace DiceGame
