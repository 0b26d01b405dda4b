#pragma once

#include <vector>

#include "engine/objects/object.h"
#include "engine/widgets/widget.h"

namespace DiceGame {

// A rectangle with y up.
struct Area {
  Engine::Vec2 min{0};
  Engine::Vec2 max{0};
};

// Where something lies on the screen, in pixels: a widget, or a thing on the table that is 1 wide, such as a die.
Area OnScreen(const Engine::Object& thing);

// What should stay in sight, and how much that matters.
struct Neighbour {
  Area area;
  float weight = 1;
};
struct SightWeights {
  float text = 1, control = 1, picture = 1, die = 1, useful = 1, needed = 2;
};
// Marks what the player needs while he points at something else, such as the sum of his roll: whatever opens leaves it
// free where it can. What he only looks at now and then, such as his purse, gives way to that.
enum class Need { Now, NowAndThen };
void KeepInSight(const Engine::Widget& widget, Need need = Need::Now);
// All that the player sees now, in pixels: letters, controls, dice, pictures and the panels below them. Empty boxes
// hide nothing, and what lies below a veil isn't being looked at. Whoever asks doesn't count, nor what it stands in,
// nor tooltips.
std::vector<Neighbour> InSight(const Engine::Object* asking, const SightWeights& weights = {});

// The weights of all that an area hides: the whole of one where it or the area is covered wholly.
float Hidden(const Area& area, const std::vector<Neighbour>& others);

}  // namespace DiceGame
