/*
 * Sets up three displays on the canvas, each a component on a widget of its own. The places given
 * here bound what they build; when to appear and what to tell they find out themselves.
 */
#include "game/ui/tricks/trick_displays.h"

#include "engine/widgets/build.h"
#include "game/ui/tricks/breathing_tax_timer_ui.h"
#include "game/ui/tricks/modifier_info_ui.h"
#include "game/ui/tricks/modifier_reveal_ui.h"

namespace DiceGame {

using namespace Engine;

void BuildTrickDisplays(const Widget& canvas) {
  AddWidget(canvas, "Tricks", Place::At({0, 1}, {40, -150}, {260, 400})).GetObject().Add<ModifierInfoUI>();
  // Beside the debt: below it dice come to rest.
  AddWidget(canvas, "Breathing tax", Place::At({0.5f, 1}, {594, -38}, {296, 104}))
      .GetObject()
      .Add<BreathingTaxTimerUI>();
  AddWidget(canvas, "Reveal", Place::Fill()).GetObject().Add<ModifierRevealUI>();
}

}  // namespace DiceGame
