/*
 * Runs the screen between two debts, from the opening of a new table to the start of the next
 * round. HandleState reacts to the turn state and starts Proceed, which waits for an opening, then
 * shows either a waiting reward or the table. Skipping a debt and taking pips start Proceed again,
 * so each step is chosen from the current state of LoanSharkSystem and SkipRewards. The cards are
 * built once and reused for each table; shownTable, shownDebt and hasSkipped remember what was
 * last seen, so that ArrangeCards can pick the right movement and sound.
 */
#include "game/ui/table_screen/table_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/collector_plan.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/shop/shop_dice_manager.h"
#include "game/ui/main_button.h"
#include "game/ui/selection/controller_button_prompt_ui.h"
#include "game/ui/table/debt_progress_bar_ui.h"
#include "game/ui/table/table_objective_ui.h"
#include "game/ui/table_screen/skip_reward_panel.h"
#include "game/ui/table_screen/table_workshop_ui.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr Vec2 CardSize{380, 400};
constexpr float CardGap = 30;
constexpr float CardTop = -250;
constexpr float ButtonGap = 24;
// Where the roll was handed in.
constexpr Vec2 NextRoundPlace{-40, 40}, NextRoundSize{520, 92};

const Color Shade = Look::Veil.WithAlpha(0.6f);

// The cards that are left stand side by side around the middle.
Vec2 HomeOf(int debt, int currentDebt) {
  // Centres the cards from currentDebt to the last. With three debts and the first one due, the
  // middle is (1 + 3) / 2 = 2, so the cards stand at -410, 0 and 410. With the second one due it
  // is 2.5, and the remaining two stand at -205 and 205. The division is done in float, or the
  // half would be lost.
  const float place = static_cast<float>(debt) - static_cast<float>(currentDebt + LoanSharkSystem::DebtsPerTable) / 2;
  return {place * (CardSize.x + CardGap), CardTop};
}

}  // namespace

void BuildTableScreen(Widget& canvas) { AddWidget(canvas, "Table Screen", Place::Fill()).GetObject().Add<TableUI>(); }

void TableUI::Created() {
  const Widget& screen = *Get<Widget>();
  panel = &AddWidget(screen, "Table", Place::Fill());
  // Any felt is dark enough for any modifier's colour, and can still be told from the last.
  veil = &AddWidget<Image>(*panel, "Veil", Place::Fill(), nullptr, Shade);
  veil->SetPointerTarget(false);
  const TextStyle heading{.font = Font::Display, .size = 100, .align = Align::Center};
  title = &AddWidget<Label>(*panel, "Title", Place::Top(56, 110), "", heading);
  title->SetShadow(8);
  // On a ground of their own, or the felt would swallow some colours.
  modifiers = &AddWidget<Image>(*panel, "Modifiers", Place::At({0.5f, 1}, {0, -172}, {}), Look::Panel());
  modifiers->SetLayout({.kind = Layout::Kind::Column, .padding = {28, 28, 8, 10}});
  modifiers->SetFitsContent(true, true);
  modifierText = &AddWidget<Label>(*modifiers, "Text", Place{}, "", TextStyle{.size = 30, .bold = true});
  // First, so that it opens with what lies on the dice at this moment.
  modifiers->OnEnter.Subscribe(this, &TableUI::ExplainModifiers);
  ExplainModifiers();
  BuildCards();

  // Counted from the right edge: -40 - 520 - 24 = -584, so the workshop ends one gap to the left
  // of the button. Its height of 204 fits two buttons of 90 and the gap of 24 between them; a
  // third button would need more.
  const Vec2 besideNextRound{NextRoundPlace.x - NextRoundSize.x - ButtonGap, NextRoundPlace.y};
  Widget& workshop = AddWidget(*panel, "Workshop", Place::At({1, 0}, besideNextRound, {500, 204}));
  workshop.SetLayout({.kind = Layout::Kind::Column, .spacing = ButtonGap, .align = {1, 0}});
  workshop.GetObject().Add<TableWorkshopUI>();
  nextRoundButton = &AddButton(*panel, "Next Round", Place::At({1, 0}, NextRoundPlace, NextRoundSize),
                               Look::ButtonKind::Brass, "Next Round");
  nextRoundButton->OnClick.Subscribe(this, &TableUI::OnNextRoundClicked);
  nextRoundButton->GetObject().Add<ControllerButtonPromptUI>("Enter");
  nextRoundButton->GetObject().Add<MainButton>();
  SetShown(*panel, false, 0);

  // ShowTableUI and HideTableUI use this pointer without a check, so the objective has to exist
  // before this screen is created.
  tableObjectiveUI = World::Current().Find<TableObjectiveUI>();
  skipRewardPanel = &AddWidget(screen, "Rewards", Place::Fill()).GetObject().Add<SkipRewardPanel>();
  skipRewardPanel->OnPipsTaken.Subscribe(this, [this] { StartRoutine(this, Proceed()); });
}

void TableUI::BuildCards() {
  // Debts count from 1 and the array from 0, hence the i + 1 here and the debt - 1 elsewhere. The
  // places given here are those for a table whose first debt is due; ArrangeCards sets them right
  // later.
  for (int i = 0; i < LoanSharkSystem::DebtsPerTable; ++i) {
    Image& card =
        AddWidget<Image>(*panel, fmt::format("Debt {}", i + 1), Place::At({0.5f, 1}, HomeOf(i + 1, 1), CardSize));
    debtIndicators[i] = &card.GetObject().Add<DebtIndicatorUI>();
    debtIndicators[i]->Initialize(i + 1);
    debtIndicators[i]->OnSkipRequested.Subscribe(this, [this, i] { HandleDebtSkipRequested(i + 1); });
  }
}

void TableUI::Activated() {
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, &TableUI::HandleState);
  ShopDiceManager::Instance().OnDicePurchased.SubscribeWhileActive(this, &TableUI::WelcomeDie);
  if (auto* plan = CollectorPlan::Find())
    plan->OnPlanChanged.SubscribeWhileActive(this, &TableUI::UpdateModifierDisplay);
  // What he would lock may have been taken off.
  FaceLayoutViewer::Instance().OnViewModeChanged.SubscribeWhileActive(this, [this](bool) { UpdateModifierDisplay(); });
}

// Once it has stepped aside it can't be found any more.
void TableUI::Started() { debtProgressBarUI = World::Current().Find<DebtProgressBarUI>(); }

void TableUI::HandleState(GameState state) {
  // A Proceed that still waits for an opening or for the transition must not go on and show the
  // table in another state.
  StopRoutines(this);
  if (state == GameState::TableUI) {
    debtProgressBarUI->Hide();
    StartRoutine(this, Proceed());
    return;
  }
  HideTableUI();
  skipRewardPanel->Hide();
}

Routine TableUI::Proceed() {
  const int table = LoanSharkSystem::Instance().GetCurrentTable();
  // The number is stored before any waiting, so running Proceed again at the same table doesn't
  // ask for another opening. As openedTable starts at 1, the first table asks for none.
  if (std::exchange(openedTable, table) != table) {
    for (TableOpening* candidate : World::Current().FindAll<TableOpening>()) {
      // The first candidate that accepts gets the table, and those after it aren't asked. It is
      // kept in a member, so if this routine is stopped during the wait, the next one still waits
      // for the same opening.
      if (!candidate->Begin(table)) continue;
      opening = candidate;
      break;
    }
  }
  while (opening && !opening->IsOver()) co_await NextFrame();
  opening = {};
  if (SkipRewards::Instance().IsWaiting()) {
    // The routine ends here instead of waiting for the choice. Taking pips starts a new one, which
    // then gets past this point once nothing waits any more.
    skipRewardPanel->Show();
    co_return;
  }
  ShowTableUI();
  // Before the screen has come, the dice would stand there bare for a moment.
  co_await Seconds(panelTransitionDuration);
  DiceRollSystem::Instance().ShowAllDice();
}

void TableUI::ShowTableUI() {
  auto& shark = LoanSharkSystem::Instance();
  // Now every rule of the new table is known.
  if (shark.IsDeferringDebtStart()) shark.StartDeferredDebt();
  title->SetText(fmt::format("Table {}", shark.GetCurrentTable()));
  // Undoes what OnNextRoundClicked did when the screen was last left.
  nextRoundButton->SetReacts(true);
  SetShown(*panel, true, panelTransitionDuration);
  UpdateUI();
  ArrangeCards();
  tableObjectiveUI->Show();
}

void TableUI::HideTableUI() {
  SetShown(*panel, false, panelTransitionDuration);
  tableObjectiveUI->Hide();
}

void TableUI::UpdateUI() {
  const auto& shark = LoanSharkSystem::Instance();
  const int table = shark.GetCurrentTable(), current = shark.GetCurrentDebtInTable();
  for (int debt = 1; debt <= LoanSharkSystem::DebtsPerTable; ++debt) {
    DebtIndicatorUI& card = *debtIndicators[debt - 1];
    const bool isCurrent = debt == current;
    card.UpdateAmount(shark.GetDebtOfTable(debt));
    // With the second debt due, the first card is Completed, the second Active and the third
    // Locked. Only the active card can show a reward, and not when it is the collector's; the
    // others get nullptr, which clears what they showed before.
    card.SetState(isCurrent ? DebtState::Active : debt < current ? DebtState::Completed : DebtState::Locked);
    const bool canBeSkipped = isCurrent && !shark.IsCollectorsDebt();
    card.ShowSkipReward(canBeSkipped ? RarestOf(SkipRewards::Instance().GetFacesFor(table, debt)) : nullptr);
  }
  UpdateModifierDisplay();
}

// New cards come down one after the other; what is done since the last time falls, and the next one steps forward.
void TableUI::ArrangeCards() {
  const auto& shark = LoanSharkSystem::Instance();
  const int current = shark.GetCurrentDebtInTable();
  // Both sides ask for the same current table, so the result doesn't depend on which is evaluated
  // first. As shownTable starts at 1, the first table doesn't count as new and its cards just move
  // to their places.
  const bool isNewTable = std::exchange(shownTable, shark.GetCurrentTable()) != shark.GetCurrentTable();
  // If debt 1 was seen last and debt 2 is due now, card 1 falls while 2 and 3 move together. When
  // debt 3 is due after that, card 1 is switched off, card 2 falls and card 3 moves to the middle.
  // On a new table the comparison starts from 1 again, because shownDebt belongs to the old one.
  const int before = isNewTable ? 1 : shownDebt;
  shownDebt = current;
  for (int debt = 1; debt <= LoanSharkSystem::DebtsPerTable; ++debt) {
    DebtIndicatorUI& card = *debtIndicators[debt - 1];
    const Vec2 home = HomeOf(debt, current);
    if (debt >= current)
      isNewTable ? card.AnimateEnter(home, enterStaggerDelay * static_cast<float>(debt - 1)) : card.MoveTo(home);
    else if (debt >= before)
      card.AnimateExit();
    else
      card.GetObject().SetActive(false);
  }
  if (isNewTable) return Play(&SoundManager::PlayNewTableSound);
  // The exchange runs only if the debt has changed, so the mark of a skip is kept until the
  // skipped card falls, and is then used up. Without it, a skip would sound like a payment.
  const bool isPaid = before != current && !std::exchange(hasSkipped, false);
  if (isPaid) Play(&SoundManager::PlayDebtClearedSound);
  DebtIndicatorUI& next = *debtIndicators[current - 1];
  const auto arrival =
      shark.IsCollectorsDebt() ? &SoundManager::PlayBossRoundSound : &SoundManager::PlayDebtActiveSound;
  // If the same debt is still due, no card has fallen and there is nothing to wait for.
  Sequence(panel).AppendPause(before == current ? 0 : nextDebtDelay).AppendCall([&next, arrival] {
    next.AnimateHighlight();
    Play(arrival);
  });
}

void TableUI::ExplainModifiers() {
  // Runs again whenever the pointer enters, since the explanation can change while the screen is
  // open. Without a plan, only the first sentence is left.
  const auto* plan = CollectorPlan::Find();
  const std::string explanation = plan ? plan->GetExplanation() : "";
  AddTooltip(*modifiers,
             "The collector's trick at the last debt of this table." + (explanation.empty() ? "" : " " + explanation));
}

void TableUI::UpdateModifierDisplay() {
  const auto* plan = CollectorPlan::Find();
  const std::string description = plan ? plan->GetDescription() : "";
  modifiers->GetObject().SetActive(!description.empty());
  if (description.empty()) return;
  // Called at each showing and at changes that may not touch the plan, so an unchanged text must
  // not replay the reveal. The label keeps its text while the line is hidden: if the same
  // description comes back, it simply reappears.
  if (modifierText->Text() == description) return;
  modifierText->SetText(description);
  modifierText->SetColor(plan->GetColor());
  debtIndicators.back()->Shark()->SetTie(plan->GetColor());
  // Another plan is news.
  Object& line = modifiers->GetObject();
  // A reveal still running would go on scaling the line against the new one.
  KillTweens(&line);
  line.SetLocalScale(Vec3(0));
  ScaleTo(line, Vec3(1), modifierRevealDuration).With(Ease::OutBack);
}

// The dearest thing there is lands in full light, and he doesn't like it.
void TableUI::WelcomeDie() {
  // The last card is the collector's. Earlier tweens of the veil are stopped so that a second die
  // bought within the 1.75 seconds starts the light afresh.
  debtIndicators.back()->Shark()->SetPose(SharkPose::Angry);
  KillTweens(veil);
  Sequence light(veil);
  light.Append(TintTo(*veil, Shade.WithAlpha(0), 0.15f)).AppendPause(1).Append(TintTo(*veil, Shade, 0.6f));
}

void TableUI::HandleDebtSkipRequested(int debtNumber) {
  auto& shark = LoanSharkSystem::Instance();
  // Table and debt number are taken from before the skip, because the offer belongs to the debt
  // that was skipped. A request from a card that isn't due ends before SkipCurrentDebt is called.
  const int table = shark.GetCurrentTable();
  if (debtNumber != shark.GetCurrentDebtInTable() || !shark.SkipCurrentDebt()) return;
  // Has to be set before Proceed leads to ArrangeCards, which reads it to leave out the sound of a
  // payment.
  hasSkipped = true;
  SkipRewards::Instance().OfferForSkip(table, debtNumber);
  HideTableUI();
  StartRoutine(this, Proceed());
}

void TableUI::OnNextRoundClicked() {
  Play(&SoundManager::PlayPlayButtonSound);
  // The panel takes a moment to fade, and a second click in that time would start another round.
  nextRoundButton->SetReacts(false);
  HideTableUI();
  debtProgressBarUI->Show();
  GameStateManager::Instance().StartNextRound();
}

}  // namespace DiceGame
