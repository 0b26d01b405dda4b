/*
 * Shows the coins against the current debt, with the rounds left, the bonus for an early payment
 * and the shark's mood. Created builds the widgets once; Activated subscribes to the run's systems
 * for as long as the object is active and then catches up on table and rounds. Coins take a way of
 * their own: ArrivingCoins raises OnCounted, UpdateProgress reads the count, and from there
 * number, bars and sound follow. The shark and the rounds go by LoanSharkSystem instead, which
 * doesn't wait for flying coins.
 */
#include "game/ui/table/debt_progress_bar_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "game/look/look.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_rule.h"
#include "game/run/run_terms.h"
#include "game/run/score_system.h"
#include "game/scoring/score_preview_system.h"
#include "game/ui/in_sight.h"
#include "game/ui/price_text.h"
#include "game/ui/table/coin_flight.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float BarHeight = 62;
constexpr float TierHeight = 12;
constexpr float EarlyMargin = 22;

// What covering a debt with its first roll pays.
int EarlyPips() {
  // The run's bonus goes through the rules and then through the currency's gain, so that the
  // number shown is what these make of it.
  return CurrencySystem::GainOf(Ruled(Amount::EarlyPips, RunTerms::Instance().threeRoundsRemainingBonus));
}

std::string DebtTooltip(bool isCovered) {
  if (isCovered) return "You have enough. Rolls still pay pips; coins beyond the debt get lost.";
  std::string text = "What you have earned, and what you owe.";
  if (const int pips = EarlyPips(); pips > 0)
    text += fmt::format(" Covering a debt with its first roll pays {}.", InPips(pips));
  return text;
}

// Not while the coins of a roll are still counted: there may be fewer in the end.
bool IsCovered(int coins, int debt) {
  // Both have to reach the debt, the coins that have arrived and the player's own score. With a
  // debt of 100, 110 arrived coins and a score of 90 it isn't covered yet. Without a debt nothing
  // counts as covered.
  return debt > 0 && std::min(coins, ScoreSystem::Instance().GetCurrentScore()) >= debt;
}

// Red, then brass, then green when the debt is covered.
Color ProgressColor(float fill) {
  // Each half of the bar has its own blend: a fill of 0.25 is midway from red to brass, 0.75
  // midway from brass to green.
  return fill < 0.5f ? Lerp(Look::Bad, Look::Coins, 2 * fill) : Lerp(Look::Coins, Look::Good, 2 * fill - 1);
}

// Neighbours differ, so that each new layer can be seen on the last.
Color TierColor(int tier) { return tier % 2 == 1 ? Look::Coins : Look::Text; }

// A bar beyond its debt is full. What is more than that runs along its lower edge.
Insets MarginOf(int tier) {
  Insets margin = Insets::All(Look::BarInset);
  // Leaves a strip of TierHeight above the lower inset.
  if (tier > 0) margin.top = BarHeight - Look::BarInset - TierHeight;
  return margin;
}

}  // namespace

void DebtProgressBarUI::Created() {
  Widget& panel = *Get<Widget>();
  // He stands on the bar and watches the coins.
  shark = &AddWidget<SharkPortrait>(panel, "Loan Shark", Place::At({0, 0}, {14, 60}, Vec2(80)));
  const TextStyle quiet{.size = 27, .letterSpacing = 1};
  tableNumberText =
      &AddWidget<Label>(panel, "Table", Place::At({0, 1}, {100, 0}, {300, 34}), "", quiet, Look::QuietText);
  TextStyle rounds{.size = 27, .align = Align::Right};
  roundsText = &AddWidget<Label>(panel, "Rounds", Place::At({1, 1}, {0, 0}, {400, 34}), "", rounds);
  track = &AddWidget<Image>(panel, "Track", Place::Bottom(0, BarHeight), Look::BarTrack());
  // Index 0 is the bar itself, the others are the layers beyond the debt. They are added in rising
  // order, so that a later layer lies on the one before.
  for (int tier = 0; tier <= OverfillTiers; ++tier) {
    bars.push_back(&AddWidget<Image>(*track, "Fill", Place::Fill(MarginOf(tier)), Look::BarFill(), TierColor(tier)));
    bars[tier]->SetFill(0);
  }
  progressText = &AddBarText(*track, "", 36);
  progress = progressText->ParentWidget();
  for (const Label* text : {progressText, roundsText}) KeepInSight(*text, Need::NowAndThen);
  paidSign = &AddWidget<Image>(*progress, "Paid", Place{.size = Vec2(30)}, Icon("check-mark"));
  earlyText = &AddWidget<Label>(*track, "Early", Place::At({1, 0.5f}, {-EarlyMargin, 0}, {0, 40}), "",
                                TextStyle{.size = 24, .align = Align::Right}, Look::Pips);
  earlyText->SetShrinks(true);
  AddTooltip(*tableNumberText,
             fmt::format("Each table has three debts. The last one is the collector's, and he wants more. Whoever pays "
                         "at {} tables has won.",
                         RunTerms::Instance().tablesToCompleteRun));
  AddTooltip(*roundsText, "Every roll that you hand in takes a round. After the last one the debt is due.");
  // First, so that it opens with the figures of this moment.
  track->OnEnter.Subscribe(this, &DebtProgressBarUI::ExplainDebt);
  ExplainDebt();
  shark->LookAt(progressText);
  // Show and Hide slide relative to this place, so the panel must already stand where it belongs
  // when this component is created.
  restingPlace = panel.AnchoredPosition();
  arriving = &GetObject().Add<ArrivingCoins>(*progress);
  // This subscription isn't bound to being active, and being made once here it can't double when
  // the display is hidden and shown again.
  arriving->OnCounted.Subscribe(this, &DebtProgressBarUI::UpdateProgress);
}

void DebtProgressBarUI::Activated() {
  auto& system = LoanSharkSystem::Instance();
  system.OnDebtStarted.SubscribeWhileActive(this, [this](int) {
    // Without this, a new debt that bears the number celebrated last would be reached without a
    // pulse.
    reachedDebt = 0;
    UpdateProgress();
  });
  system.OnTableChanged.SubscribeWhileActive(this, [this](int, int) {
    UpdateProgress();
    UpdateTable();
    // A table that is still to begin has all its rounds.
    UpdateRounds();
  });
  system.OnRoundsRemainingChanged.SubscribeWhileActive(this, [this](int) { UpdateRounds(); });
  system.OnDebtSatisfied.SubscribeWhileActive(this, [this](int, int) { SetLastRound(false); });
  // Faces may change what the first roll can bring; a run's first ones are dealt later.
  auto& faces = FaceApplicationSystem::Instance();
  const auto update = [this](const FaceInstancePtr&, DiceInstanceData&, int) { ShowEarlyPips(); };
  faces.OnFaceApplied.SubscribeWhileActive(this, update);
  faces.OnFaceRemoved.SubscribeWhileActive(this, update);
  auto& preview = ScorePreviewSystem::Instance();
  // The text of the final round names what the previewed roll leaves missing, so it has to follow
  // the preview, and its end as well.
  preview.OnPreviewScoreChanged.SubscribeWhileActive(this, [this](const ScorePreview&) { UpdateRounds(); });
  preview.OnPreviewEnded.SubscribeWhileActive(this, &DebtProgressBarUI::UpdateRounds);
  // Changes that came while the display was inactive weren't heard, so table and rounds are read
  // afresh.
  UpdateTable();
  UpdateRounds();
}

// Ends the endless shake and clears the flag; otherwise SetLastRound would see no change on the
// next activation and wouldn't start it again.
void DebtProgressBarUI::Deactivated() { SetLastRound(false); }

// This is just for the eye: it moves no money and changes none of the counts.
void DebtProgressBarUI::Settle(bool isPaid) {
  if (!isPaid) {
    // Running tweens are brought to their end first, so that the shake starts from the track's
    // proper place.
    CompleteTweens(&track->GetObject());
    ShakePosition(track->GetObject(), 0.4f, {.strength = {12, 0, 0}, .vibrato = 25, .randomness = 0});
    return;
  }
  Pulse(*track, 1.06f, 0.1f, 0.25f);
  FlyCoins(*progress, *shark, MostCoinsInFlight);
}

void DebtProgressBarUI::UpdateProgress() {
  const int coins = arriving->Count();
  ShowEarlyPips();
  const auto& system = LoanSharkSystem::Instance();
  const int debt = system.GetCurrentLoanAmount();
  ShowCoins(coins, debt);
  // Without a debt the bar is simply full, and returning here keeps the division below from having
  // a zero under it.
  if (debt <= 0) return FillBar(*bars[0], 1);
  UpdateShark();
  FillBar(*bars[0], static_cast<float>(coins) / static_cast<float>(debt));
  // Each layer stands for overfillAmount coins beyond the debt. With a debt of 100, 175 coins and
  // 50 a layer, the first gets 1.5, the second 0.5 and the third -0.5, which FillBar clamps to
  // full, half and empty.
  for (int tier = 1; tier <= OverfillTiers; ++tier)
    FillBar(*bars[tier],
            static_cast<float>(coins - debt) / static_cast<float>(overfillAmount) - static_cast<float>(tier - 1));
  // Coins beyond the last layer move no bar, so they aren't heard either. The sum saturates
  // because a high debt could overflow it.
  arriving->Ring(SaturatingAdd(debt, OverfillTiers * overfillAmount));
  const int number = system.GetLoanNumber();
  // The number is exchanged only once the debt is covered, so further coins for the same debt
  // don't pulse again.
  if (IsCovered(coins, debt) && std::exchange(reachedDebt, number) != number) Pulse(*track, 1.03f, 0.15f, 0.15f);
}

// Coins that come are counted; those that are gone are gone.
void DebtProgressBarUI::ShowCoins(int coins, int debt) {
  // An older count must not go on writing beside the new one. As shownCoins holds what was written
  // last, the new one carries on from the number in sight.
  count.Kill();
  const int before = shownCoins;
  if (coins <= before) return WriteCoins(coins, debt);
  const auto write = [this, before, coins, debt](float way) {
    // From 40 to 60 coins, half the way writes 50. The end writes the exact sum, so that no
    // rounding of floats is left in it.
    WriteCoins(way >= 1 ? coins : before + static_cast<int>(way * static_cast<float>(coins - before)), debt);
  };
  // Each face has its own sum before the next one comes.
  count = Travel(progressText, 0.5f * fillAnimationDuration, {}, write);
}

void DebtProgressBarUI::WriteCoins(int written, int debt) {
  shownCoins = written;
  const bool isCovered = IsCovered(written, debt);
  // This runs for each step of the count, so sign and tooltip are touched just when the answer
  // changes. The sign is switched first, because ExplainDebt reads its state.
  if (paidSign->GetObject().IsSwitchedOn() != isCovered) {
    paidSign->GetObject().SetActive(isCovered);
    ExplainDebt();
  }
  progressText->SetText(debt > 0 ? fmt::format("{} / {}", Money(written), Money(debt)) : Money(written));
}

void DebtProgressBarUI::ExplainDebt() { AddTooltip(*track, DebtTooltip(paidSign->GetObject().IsSwitchedOn())); }

void DebtProgressBarUI::FillBar(Image& bar, float fill) {
  // Clamping comes before the comparison below, so a bar that is already full or empty starts no
  // new animation.
  fill = std::clamp(fill, 0.0f, 1.0f);
  KillTweens(&bar);
  // Only the main bar changes its colour on the way; the layers keep the tint they were built
  // with.
  auto show = [&bar, isMain = &bar == bars[0]](float value) {
    bar.SetFill(value);
    if (isMain) bar.SetTint(ProgressColor(value));
  };
  if (bar.Fill() != fill)
    Animate<float>(
        &bar, [&bar] { return bar.Fill(); }, show, fill, fillAnimationDuration);
}

void DebtProgressBarUI::UpdateTable() {
  const auto& system = LoanSharkSystem::Instance();
  tableNumberText->SetText(fmt::format("Table {} • Debt {}", system.GetCurrentTable(), system.GetCurrentDebtInTable()));
}

// Who hands in too little for the last time should know it, and also when it's only bad luck that would make it so.
std::string DebtProgressBarUI::WhatIsMissing() {
  const auto& system = ScorePreviewSystem::Instance();
  const ScorePreview& preview = system.GetPreview();
  // Reckons with the worst outcome of the roll. If 80 are missing and the roll brings 50 to 70,
  // the text says "up to 30 short"; if it brings exactly 50, "up to" is left out.
  const int missing = SaturatingAdd(LoanSharkSystem::Instance().GetMissingMoney(), -preview.leastScore);
  if (!system.IsPreviewActive() || missing <= 0) return "";
  return fmt::format(" – {}{} short", preview.mostScore > preview.leastScore ? "up to " : "", Money(missing));
}

void DebtProgressBarUI::UpdateRounds() {
  const auto& system = LoanSharkSystem::Instance();
  const int rounds = system.GetRoundsRemaining();
  roundsText->SetText(rounds == 1 ? "Final Round" + WhatIsMissing() : fmt::format("{} rounds remaining", rounds));
  ShowEarlyPips();
  // A final round with its debt already satisfied is no cause for alarm, so it gets neither the
  // red nor the shake.
  SetLastRound(rounds == 1 && !system.IsDebtSatisfied());
  UpdateShark();
}

// Where the bar is still empty: over its colours nobody could read it.
void DebtProgressBarUI::ShowEarlyPips() {
  const auto& system = LoanSharkSystem::Instance();
  // The bonus is offered just before the first roll of a debt and while no coins have arrived.
  const int pips = system.GetCurrentRound() == 0 && arriving->Count() <= 0 ? EarlyPips() : 0;
  earlyText->SetText(pips > 0 ? fmt::format("First roll covers it: +{}", PriceInPips(pips)) : "");
  // A high debt takes more of the bar.
  const float beside = (track->Size().x - progress->Size().x) / 2;
  earlyText->SetSize({beside - 1.5f * EarlyMargin, earlyText->Size().y});
}

// He hopes that the coins won't do.
void DebtProgressBarUI::UpdateShark() {
  const auto& system = LoanSharkSystem::Instance();
  // At least 1 below the line, so that a missing debt doesn't divide by zero. 150 coins for a debt
  // of 100 give 1.5, which makes him angry; from 2 on he is beaten.
  const float covered = static_cast<float>(system.GetCurrentPlayerMoney()) /
                        static_cast<float>(std::max(system.GetCurrentLoanAmount(), 1));
  if (covered >= 2)
    shark->SetPose(SharkPose::Beaten);
  else if (covered >= 1)
    shark->SetPose(SharkPose::Angry);
  else
    shark->SetPose(system.GetRoundsRemaining() == 1 ? SharkPose::Pleased : SharkPose::Calm);
}

void DebtProgressBarUI::SetLastRound(bool isLast) {
  // UpdateRounds comes here with each change of the preview, and the shake mustn't start over each
  // time.
  if (std::exchange(isLastRound, isLast) == isLast) return;
  roundsText->SetColor(isLast ? Look::Bad : Look::Text);
  roundsShake.Kill();
  // A shake that is killed midway can leave the text off its place, so it is put back to the
  // offset it was built with.
  roundsText->SetAnchoredPosition(Vec2(0));
  if (!isLast) return;
  roundsShake =
      ShakePosition(roundsText->GetObject(), 0.6f, {.strength = {1.5f, 1.5f, 0}, .vibrato = 13, .fadesOut = false});
  roundsShake.Repeat(Endless);
}

void DebtProgressBarUI::Show() {
  if (isShowing) return;
  isShowing = true;
  // Faces may have come and gone meanwhile.
  ShowEarlyPips();
  Widget& panel = *Get<Widget>();
  // Ends a slide that is still hiding the panel, which would otherwise switch it off at its end.
  slide.Kill();
  panel.GetObject().SetActive(true);
  panel.SetAnchoredPosition(restingPlace + Vec2(0, hideOffset));
  slide = SlideTo(panel, restingPlace, slideAnimationDuration);
}

void DebtProgressBarUI::Hide() {
  if (!isShowing) return;
  isShowing = false;
  Widget& panel = *Get<Widget>();
  slide.Kill();
  slide = SlideTo(panel, restingPlace + Vec2(0, hideOffset), slideAnimationDuration);
  // Switched off only after the slide, so until then the display still hears its events.
  slide.OnComplete([&panel] { panel.GetObject().SetActive(false); });
}

}  // namespace DiceGame
