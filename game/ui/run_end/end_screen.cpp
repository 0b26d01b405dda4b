/*
 * Builds and runs the screen that the ends of a run have in common. A derived class calls Build
 * first, since the other parts are added to the content it creates, then adds texts, summary and
 * buttons from top to bottom; nextText and nextButton remember where the next one goes. AddSummary
 * is required, as Show fills the summary without asking whether there is one. Show then fades the
 * panel in, starts the entrance in Arrive and holds the input block until Hide.
 */
#include "game/ui/run_end/end_screen.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/main_button.h"
#include "game/ui/screen_orders.h"
#include "game/ui/table/debt_progress_bar_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float TextWidth = 960;
constexpr Vec2 ButtonSize{360, 104};
constexpr float CoinStackWidth = 150;

// Seconds until the summary of the run can be read.
constexpr float TimeToRead = 2;

// The left edge stands at TextLeft plus `right`, and `up` is the height of the middle, not of the
// top.
Place Line(float up, Vec2 size, float right = 0) {
  return {Vec2(0.5f), Vec2(0.5f), {0, 0.5f}, {EndScreen::TextLeft + right, up}, size};
}

}  // namespace

void EndScreen::Build(const std::string& title, Color titleColor, SharkPose pose) {
  panel = &AddWidget<Image>(*Get<Widget>(), "Panel", Place::Fill(), nullptr, Look::Veil);
  panel->SetOrder(ScreenOrder::RunEnd);
  content = &AddWidget(*panel, "Content", Place::Fill());
  loanSharkSprite = &AddWidget<SharkPortrait>(*content, "Loan Shark", Place::At({0.5f, 0}, {-500, 0}, {820, 820}));
  loanSharkSprite->SetPose(pose);
  Label& heading = AddWidget<Label>(*content, "Title", Line(200, {TextWidth, 170}), title,
                                    TextStyle{.font = Font::Display, .size = 150}, titleColor);
  heading.SetShadow(11);
  heading.SetShrinks(true);
  SetShown(*panel, false, 0);
}

void EndScreen::AddCoinStack(float right, float height) {
  const Place place = Place::At({0.5f, 0}, {right, 0}, {CoinStackWidth, height});
  coinStacks.push_back(&AddWidget<Image>(*content, "Coins", place, Look::CoinStack()));
}

Label& EndScreen::AddText(float height, TextStyle style, Color color) {
  // The first text, 60 high, starts at 100: its middle is at 70, and the next one starts at 20,
  // after a gap of 20.
  texts.push_back(
      &AddWidget<Label>(*content, "Text", Line(nextText - height / 2, {TextWidth, height}), "", style, color));
  nextText -= height + 20;
  return *texts.back();
}

void EndScreen::AddSummary() {
  const Vec2 size = RunSummary::PanelSize;
  summary = &AddWidget<Image>(*content, "Summary", Line(nextText - size.y / 2, size), Look::Panel())
                 .GetObject()
                 .Add<RunSummary>();
  nextText -= size.y + 20;
}

Button& EndScreen::AddButton(const std::string& text, Look::ButtonKind kind, std::function<void()> handler) {
  // Only nextButton moves on, so the buttons share a row: the first begins at 0, the second at
  // 390.
  Button& button =
      Engine::AddButton(*content, text, Line(nextText - 24 - ButtonSize.y / 2, ButtonSize, nextButton), kind, text, 44);
  nextButton += ButtonSize.x + 30;
  if (kind == Look::ButtonKind::Brass) button.GetObject().Add<MainButton>().enterDeafTime = TimeToRead;
  button.OnClick.Subscribe(this, [handler = std::move(handler)] {
    Play(&SoundManager::PlayMenuButtonClickSound);
    handler();
  });
  return button;
}

bool EndScreen::Show() {
  // A second call must not get through: Arrive would take positions in mid-slide for the places of
  // rest.
  if (std::exchange(isShowing, true)) return false;
  // The table screen brings it back, should the run go on.
  if (auto* debt = World::Current().Find<DebtProgressBarUI>()) debt->Hide();
  SetShown(*panel, true, fadeInDuration);
  summary->Fill();
  Arrive();
  inputBlock = TurnState::Instance().BlockInput();
  return true;
}

void EndScreen::Hide() {
  if (!std::exchange(isShowing, false)) return;
  SetShown(*panel, false, fadeInDuration);
  inputBlock = {};
}

// Asking isShowing keeps a return from the other view from opening a screen whose run hasn't
// ended. The input block is left as it is.
void EndScreen::StepAside(bool isAside) { SetShown(*panel, isShowing && !isAside, 0.15f); }

// The buttons work from the first moment on; the rest takes its time.
void EndScreen::Arrive() {
  content->GetObject().SetLocalScale(Vec3(panelScaleBounce));
  ScaleTo(content->GetObject(), Vec3(1), panelScaleDuration).With(Ease::OutCubic).InRealTime();

  const Vec2 rest = loanSharkSprite->AnchoredPosition();
  loanSharkSprite->SetAnchoredPosition(rest - Vec2(0, sharkSlideDistance));
  SlideTo(*loanSharkSprite, rest, sharkEntranceDuration).With(Ease::OutCubic).InRealTime();

  // Each element adds one step to the delay. With the default times, three stacks start at 0.6,
  // 0.7 and 0.8 seconds, a text at 0.9 and the summary at 1.0.
  float delay = fadeInDuration;
  for (Image* stack : coinStacks) {
    const Vec2 place(stack->AnchoredPosition().x, 0);
    // Starts lower by its whole height, so that its top is at the bottom edge of the content.
    stack->SetAnchoredPosition(place - Vec2(0, stack->Size().y));
    SlideTo(*stack, place, 0.5f).After(delay += elementStaggerDelay).With(Ease::OutCubic).InRealTime();
  }
  for (Label* text : texts) {
    text->SetOpacity(0);
    FadeTo(*text, 1, 0.3f).After(delay += elementStaggerDelay).With(Ease::Linear).InRealTime();
  }
  summary->Arrive(delay + elementStaggerDelay, elementStaggerDelay);
}

}  // namespace DiceGame
