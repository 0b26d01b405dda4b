/*
 * Dresses a button as a price, with a picture of coins and colours for what can be paid; both
 * functions need a label among the button's children.
 */
#include "game/ui/price_text.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

void MarkAsPaidInPips(const Button& button) {
  AddWidget<Image>(button, "Coin", Place::At({0, 0.5f}, {14, 3}, Vec2(44)), Icon("two-coins"), Look::Pips);
  Label& text = *button.GetObject().GetInChildren<Label>(true);
  // The picture ends at 14 + 44 = 58, which leaves a gap of 4.
  text.SetPlace(Place::Fill({.left = 62, .right = 14}));
  text.SetShrinks(true);
}

void ShowWhetherAffordable(Button& button, Look::ButtonKind kind, bool isAffordable) {
  button.SetKind(isAffordable ? kind : Look::ButtonKind::Plain);
  button.GetObject().GetInChildren<Label>(true)->SetColor(isAffordable ? Look::TextOn(kind) : Look::Bad);
}

}  // namespace DiceGame
