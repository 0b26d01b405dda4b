/*
 * Fills and animates one debt's card: its number, amount, state and, except on the collector's
 * card, the reward for skipping it. Initialize has to come first and only once, since it creates
 * the widgets that the other methods use. The owner then sets amount, state and reward and calls
 * the animations with the card's place. A click on the skip button is only passed on through
 * OnSkipRequested; nothing here skips the debt.
 */
#include "game/ui/table_screen/debt_indicator_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/face_tile.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/objectives/table_objective_system.h"
#include "game/run/loan_shark_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/ui/price_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float TileSize = 84;

TextStyle Centered(Font font, float size) { return {.font = font, .size = size, .align = Align::Center}; }

}  // namespace

void DebtIndicatorUI::Initialize(int debtNumber) {
  card = Get<Image>();
  AddWidget<Label>(*card, "Number", Place::Top(28, 34), fmt::format("DEBT {}", debtNumber),
                   TextStyle{.size = 25, .align = Align::Center, .letterSpacing = 1}, Look::QuietText);
  amountText = &AddWidget<Label>(*card, "Amount", Place::Top(68, 96, 20), "", Centered(Font::Display, 90));
  amountText->SetShrinks(true);
  stateText = &AddWidget<Label>(*card, "State", Place::Top(168, 40), "", Centered(Font::Display, 31));

  // The collector's card ends here, so lock, reward and all skip widgets stay null on it, and
  // shark stays null on the others. Later methods tell the two kinds apart by these pointers.
  if (debtNumber == LoanSharkSystem::DebtsPerTable) {
    shark = &AddWidget<SharkPortrait>(*card, "Collector", Place::At({0.5f, 0}, {6, 3}, Vec2(186)));
    return;
  }
  lock = &AddWidget<Image>(*card, "Lock", Place::At({0.5f, 0}, {0, 92}, Vec2(74)), Icon("padlock"), Look::Text);
  lock->SetPointerTarget(false);
  reward = &AddWidget(*card, "Reward", Place::Bottom(0, 180));
  skipRewardText = &AddWidget<Label>(*reward, "Caption", Place::Top(18, 34), "Reward for skip",
                                     TextStyle{.size = 26, .bold = true, .align = Align::Center});
  skipRewardIcon = &AddWidget<Image>(*reward, "Face", Place::At({0.5f, 0}, {-78, 38}, Vec2(TileSize)));
  // Added once here, because ShowSkipReward fetches it each time it sets a face.
  skipRewardIcon->GetObject().Add<SimpleTooltip>();
  skipButton = &AddButton(*reward, "Skip", Place::At({0.5f, 0}, {54, 46}, {150, 68}), Look::ButtonKind::Plain, "Skip");
  // First, so that it opens with what the goal needs at this moment.
  skipButton->OnEnter.Subscribe(this, &DebtIndicatorUI::ExplainSkip);
  skipButton->OnClick.Subscribe(this, [this] { OnSkipRequested.Raise(); });
}

void DebtIndicatorUI::UpdateAmount(int amount) { amountText->SetText(Money(amount)); }

// An active card has its own colour on edge and amount at full opacity. Locked and done cards
// differ in text and padlock but share the colours and an opacity of 0.8; the collector's stays
// red throughout.
void DebtIndicatorUI::SetState(DebtState state) {
  const bool isCollector = shark != nullptr;
  const Color own = isCollector ? Look::Bad : Look::Coins;
  if (state == DebtState::Active) {
    stateText->SetText("Up next");
    SetColors(own, own, 1);
  } else {
    stateText->SetText(state == DebtState::Locked ? "Locked" : "Done");
    SetColors(isCollector ? Look::Bad : Look::QuietText, isCollector ? Look::Bad : Look::Text, 0.8f);
  }
  if (lock) lock->GetObject().SetActive(state == DebtState::Locked);
  // His turn has come.
  if (shark) shark->SetPose(state == DebtState::Active ? SharkPose::Pleased : SharkPose::Calm);
}

void DebtIndicatorUI::SetColors(Color edge, Color amount, float opacity) {
  card->SetSprite(Look::Panel(edge));
  amountText->SetColor(amount);
  // Only these two texts are dimmed. The card's own opacity belongs to the enter and exit fades.
  for (Widget* part : {static_cast<Widget*>(amountText), static_cast<Widget*>(stateText)}) part->SetOpacity(opacity);
}

// Does nothing on the collector's card, which has no reward. A null face hides the whole reward,
// button included, and leaves its old contents in place.
void DebtIndicatorUI::ShowSkipReward(const FaceInstancePtr& face) {
  if (!reward) return;
  reward->GetObject().SetActive(face != nullptr);
  if (!face) return;
  const FaceRarity rarity = face->FaceData().rarity;
  skipRewardText->SetColor(RarityColorConfig::GetTextColor(rarity));
  skipRewardIcon->SetSprite(TileOf(face->FaceData(), face.get()));
  skipRewardIcon->Get<SimpleTooltip>()->SetFaceData(&face->FaceData(), face);
  ExplainSkip();
}

// Puts the text together anew on each call, since both the pips and whether the objective needs
// this debt are looked up at that moment.
void DebtIndicatorUI::ExplainSkip() {
  AddTooltip(*skipButton, fmt::format("Choose one of two faces, or {}. You won't play this debt: no rolls and no "
                                      "shops. {}",
                                      InPips(SkipRewards::GetPipsForSkip()),
                                      TableObjectiveSystem::Instance().NeedsCurrentDebt()
                                          ? "You can't meet your objective then."
                                          : "Objectives don't count it as completed."));
}

// Whatever it was doing, it is whole again.
void DebtIndicatorUI::Restore() {
  // Tweens run on the widget as well as on its object, so both are cleared, and before anything is
  // reset: an exit fade left running would end by switching the card off.
  KillTweens(card);
  KillTweens(&card->GetObject());
  card->GetObject().SetActive(true);
  card->GetObject().SetLocalScale(Vec3(1));
  card->SetOpacity(1);
  card->SetReacts(true);
}

// Restore comes first, as it sets the opacity to 1. The offset and the zero opacity are then set
// at once, not by the tweens, so the card is already out of sight while the delay runs.
void DebtIndicatorUI::AnimateEnter(Vec2 home, float delay) {
  Restore();
  card->SetAnchoredPosition(home + Vec2(0, enterDistance));
  card->SetOpacity(0);
  SlideTo(*card, home, enterDuration).After(delay).With(Ease::OutBack);
  // Full opacity is reached halfway through the slide, so the overshoot at its end is seen.
  FadeTo(*card, 1, enterDuration / 2).After(delay);
}

// Sets no starting position: the card slides on from wherever the killed tweens left it.
void DebtIndicatorUI::MoveTo(Vec2 home) {
  Restore();
  SlideTo(*card, home, enterDuration).With(Ease::OutCubic);
}

void DebtIndicatorUI::AnimateHighlight() { Pulse(*card, 1.08f, 0.15f, 0.3f, Ease::OutCubic); }

void DebtIndicatorUI::AnimateExit() {
  Restore();
  // Has to follow Restore, which turns reactions on again. From here the leaving card ignores the
  // pointer until the next Restore.
  card->SetReacts(false);
  SlideTo(*card, card->AnchoredPosition() - Vec2(0, exitDistance), exitDuration).With(Ease::InBack);
  // The fade takes as long as the slide, so the card is switched off only when it has gone.
  // AnimateEnter and MoveTo bring it back through Restore.
  FadeTo(*card, 0, exitDuration).With(Ease::InQuad).OnComplete([this] { card->GetObject().SetActive(false); });
}

}  // namespace DiceGame
