/*
 * Shows how many pips the run has, with an icon that reacts to gains, spending and refusals.
 * Created builds the widgets that the other methods use. Activated subscribes to the purse and
 * then fills in the number once, since the events only tell of changes. The total and the gain
 * beside it come from separate events.
 */
#include "game/ui/table/pips_display_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/run/currency_system.h"
#include "game/ui/in_sight.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

void PipsDisplayUI::Created() {
  Widget& panel = *Get<Widget>();
  AddTooltip(panel, "Pips are earned after each round. Use them to reroll dice or purchase items from the shop.");
  pipIcon = &AddWidget<Image>(panel, "Icon", Place::At({0, 0.5f}, {22, 0}, {54, 54}), Icon("two-coins"), Look::Pips);
  TextStyle style{.font = Font::Display, .size = 44};
  pipsText =
      &AddWidget<Label>(panel, "Pips", Place::Fill({.left = 88, .right = 16, .top = 14, .bottom = 14}), "", style);
  pipsText->SetShrinks(true);
  KeepInSight(*pipsText, Need::NowAndThen);
  // Hangs from the panel's right edge and starts 20 units beyond it, so it doesn't cover the
  // total.
  gainText = &AddWidget<Label>(panel, "Gain", Place{{1, 0.5f}, {1, 0.5f}, {0, 0.5f}, {20, 0}, {160, 60}}, "", style,
                               Look::Good);
  gainText->SetShadow(4);
}

void PipsDisplayUI::Activated() {
  auto& purse = CurrencySystem::Instance();
  purse.OnPipsChanged.SubscribeWhileActive(this, &PipsDisplayUI::UpdateDisplay);
  purse.OnPipsEarned.SubscribeWhileActive(this, [this](int amount) {
    PulseIcon(bounceScale, Ease::OutBack);
    // A gain may meet a goal, which pays at once.
    const std::uint64_t frame = World::Current().FrameNumber();
    // Gains of one frame add up: 3 and then 5 show +3, then +8, while a gain in a later frame
    // starts afresh. The sum saturates instead of overflowing.
    gain = std::exchange(frameOfGain, frame) == frame ? SaturatingAdd(gain, amount) : amount;
    PopUp(*gainText, fmt::format("+{}", gain));
  });
  purse.OnPipsSpent.SubscribeWhileActive(this, [this](int amount) {
    // Mirrors the growth around 1: a bounceScale of 1.2 gives 0.8 here.
    if (amount > 0) PulseIcon(2 - bounceScale, Ease::InBack);
  });
  UpdateDisplay(purse.GetCurrentPips());
}

void PipsDisplayUI::UpdateDisplay(int pips) {
  pipsText->SetText(fmt::format("{} <size=65%>{}</size>", pips, Colored(pips == 1 ? "pip" : "pips", Look::QuietText)));
}

void PipsDisplayUI::PulseIcon(float scale, Ease ease) {
  Pulse(*pipIcon, scale, animationDuration / 2, animationDuration / 2, ease);
}

void PipsDisplayUI::ShakeIcon() {
  Object& icon = pipIcon->GetObject();
  // A shake or pulse that still runs ends at rest, where this one begins.
  CompleteTweens(&icon);
  ShakePosition(icon, 0.25f, {.strength = {9, 3, 0}, .vibrato = 25});
}

}  // namespace DiceGame
