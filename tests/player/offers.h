#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame::Scenarios {

// A control that a player could click now.
struct Offer {
  // What tells it from others on the screen, in every run: the names of its object and of those around it.
  std::string name;
  // The middle of it on the screen.
  Engine::Vec2 place;
};

// Everything that the interface shows, that isn't covered and that reacts: also on screens that nobody told of here.
std::vector<Offer> Offers();

}  // namespace DiceGame::Scenarios
