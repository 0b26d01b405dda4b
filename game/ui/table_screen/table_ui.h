#pragma once

#include <array>

#include "engine/time/routine.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/flow/table_opening.h"
#include "game/run/loan_shark_system.h"
#include "game/run/turn_state.h"
#include "game/ui/table_screen/debt_indicator_ui.h"

namespace DiceGame {

class DebtProgressBarUI;
class SkipRewardPanel;
class TableObjectiveUI;

// The screen between two debts: what is to be paid at this table, what can be skipped or bought, and the way on.
class TableUI final : public Engine::Component {
 public:
  // Seconds.
  float panelTransitionDuration = 0.2f;
  float enterStaggerDelay = 0.08f;
  float modifierRevealDuration = 0.35f;
  // Until the notes of a paid debt have risen: the next one, or the collector, doesn't talk over them.
  float nextDebtDelay = 0.45f;

  // Builds the screen on this component's widget.
  void Created() override;
  void Activated() override;
  void Started() override;

 private:
  void BuildCards();
  void HandleState(GameState state);
  // First whoever has a say at a new table, then a reward that waits, then the table.
  Engine::Routine Proceed();
  void ShowTableUI();
  void HideTableUI();
  void UpdateUI();
  void ArrangeCards();
  void ExplainModifiers();
  void UpdateModifierDisplay();
  void WelcomeDie();
  void HandleDebtSkipRequested(int debtNumber);
  void OnNextRoundClicked();

  Engine::Widget* panel = nullptr;
  Engine::Image* veil = nullptr;
  Engine::Label* title = nullptr;
  Engine::Image* modifiers = nullptr;
  Engine::Label* modifierText = nullptr;
  Engine::Button* nextRoundButton = nullptr;
  std::array<DebtIndicatorUI*, LoanSharkSystem::DebtsPerTable> debtIndicators{};
  SkipRewardPanel* skipRewardPanel = nullptr;
  TableObjectiveUI* tableObjectiveUI = nullptr;
  Engine::Ref<DebtProgressBarUI> debtProgressBarUI;

  Engine::Ref<TableOpening> opening;
  // The last table that was opened, and what the player saw last: the cards tell what has happened since.
  int openedTable = 1;
  int shownTable = 1;
  int shownDebt = 1;
  // Nobody has paid for the card that falls next.
  bool hasSkipped = false;
};

void BuildTableScreen(Engine::Widget& canvas);

}  // namespace DiceGame
