#include "game/flow/payment_flow_manager.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/debt_verdict.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/notice_feed.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"

using namespace Engine;

namespace DiceGame {

void PaymentFlowManager::Created() {
  // He takes a short payment without a word: the run is over.
  LoanSharkSystem::Instance().OnPaymentDue.Subscribe(this,
                                                     [](int) { LoanSharkSystem::Instance().TriggerPaymentReveal(); });
}

bool PaymentFlowManager::IsPaymentDue() const { return LoanSharkSystem::Instance().IsPaymentDue(); }

void PaymentFlowManager::HandleEffectProcessingComplete() {
  LoanSharkSystem::Instance().IncrementRound();
  CurrencySystem::Instance().AwardRoundCompletionPips(1);
  StartRoutine(this, EndTurn());
}

Routine PaymentFlowManager::EndTurn() {
  // Long enough to see the last coins arrive, and to read what the faces did.
  co_await Seconds(0.45f);
  co_await Until([] { return !NoticeFeed::Find() || !NoticeFeed::Find()->HasActiveNotifications(); });
  if (!IsPaymentDue()) {
    OnPaymentFlowComplete.Raise();
    co_return;
  }
  DiceRollSystem::Instance().HideAllDice();
  if (auto* verdict = DebtVerdict::Find()) verdict->Begin();
  co_await Until([] { return !DebtVerdict::Find() || DebtVerdict::Find()->IsOver(); });
  SettleDebt();
}

void PaymentFlowManager::SettleDebt() {
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  if (!shark.HasReachedLoanAmount()) {
    shark.ProcessPaymentNow();
    return;
  }
  shark.CompletePaymentAfterReveal(shark.GetCurrentLoanAmount());
  // A dialog or the end of the run may have taken over.
  GameStateManager& turn = GameStateManager::Instance();
  if (turn.GetCurrentState() != GameState::CalculatingResults) return;
  turn.TransitionToState(GameState::TableUI);
}

void PaymentFlowManager::ContinueAfterPaymentDialog() {
  GameStateManager& turn = GameStateManager::Instance();
  // The first debt of a new table begins on the table screen. A turn without a debt would never owe one again.
  if (!LoanSharkSystem::Instance().HasActiveLoan()) {
    turn.TransitionToState(GameState::TableUI);
    return;
  }
  turn.TransitionToState(GameState::CalculatingResults);
  OnPaymentFlowComplete.Raise();
}

}  // namespace DiceGame
