/*
 * Builds the points and the multiplier as two large numbers under their headings, and turns values
 * into their text. The constructor makes the labels and starts them at 0 and 1; after that the
 * setters only replace text. An object made without a parent has null labels, so it must be
 * replaced by a built one before a setter is called.
 */
#include "game/ui/preview/score_numbers.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "game/look/look.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// A heading and a number below it, on one side of the parent. It grows and shrinks from that side's edge.
Label& AddNumber(const Widget& parent, const char* heading, Align align, float width, Color color) {
  const Vec2 corner(align == Align::Left ? 0 : 1, 1);
  AddWidget<Label>(parent, heading, Place::At(corner, {0, 0}, {width, 30}), heading,
                   TextStyle{.size = 24, .align = align, .letterSpacing = 1}, Look::QuietText);
  // The middle of the number lies 72 below the top and it is 84 high, so it spans 30 to 114: just
  // under the heading of 30 and inside Height.
  Place below{corner, corner, {corner.x, 0.5f}, {0, -72}, {width, 84}};
  Label& number = AddWidget<Label>(parent, "Number", below, "",
                                   TextStyle{.font = Font::Display, .size = 76, .align = align}, color);
  // A number too long for its width gets smaller letters instead of running into its neighbour.
  number.SetShrinks(true);
  return number;
}

}  // namespace

ScoreNumbers::ScoreNumbers(const Widget& parent)
    : points(&AddNumber(parent, "POINTS", Align::Left, 252, Look::Text)),
      multiplier(&AddNumber(parent, "MULTIPLIER", Align::Right, 150, Look::Pips)) {
  AddWidget<Label>(parent, "Times", Place::At({0.62f, 1}, {0, -42}, {40, 60}), "×",
                   TextStyle{.font = Font::Display, .size = 40, .align = Align::Center}, Look::QuietText);
  AddTooltip(*points,
             "The coins of all faces together, before they are multiplied. Chance may add to a number with a +.");
  AddTooltip(*multiplier,
             "The whole roll is multiplied by this. Faces add to it. Halves are rounded to the even number.");
  SetPoints(0);
  SetMultiplier(1);
}

void ScoreNumbers::SetPoints(int value, bool mayGrow) { points->SetText(WithThousands(value) + (mayGrow ? "+" : "")); }

void ScoreNumbers::SetMultiplier(float factor, bool mayGrow) {
  // Rounded first: 6.97 is "7" like 7 itself, not "7.0".
  const float shown = std::round(10 * factor) / 10;
  // A whole factor has no decimals, others have one: 2.54 is rounded to 2.5 and reads "2.5", 3
  // reads "3", or "3+" where it may grow.
  multiplier->SetText(Fixed(shown, shown == std::floor(shown) ? 0 : 1) + (mayGrow ? "+" : ""));
}

}  // namespace DiceGame
