#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame::Scenarios {

// A control that a player could use now.
struct Offer {
  // The names of its object and of those around it: the same in every run.
  std::string name;
  // The middle of it on the screen.
  Engine::Vec2 place;
  bool canClick;
  bool canDrag;
};

// Everything that the interface shows, that isn't covered and that reacts: also on screens that nobody told of here.
std::vector<Offer> Offers();

}  // namespace DiceGame::Scenarios
