#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame::Scenarios {

// A player doesn't see what is fainter.
inline constexpr float FaintestOpacity = 0.1f;

// The names of its object and of those around it: the same in every run.
std::string NameOf(const Engine::Widget& widget);

// A control that a player could use now.
struct Offer {
  std::string name;
  // The middle of it on the screen.
  Engine::Vec2 place;
  bool canClick;
  bool canDrag;
};

// Everything that the interface shows, that isn't covered and that reacts: also on screens that nobody told of here.
std::vector<Offer> Offers();

// What notices that it is pointed at, also a name within a text. Something else may cover it.
struct Hint {
  std::string name;
  Engine::Vec2 place;
};
std::vector<Hint> Hints();

}  // namespace DiceGame::Scenarios
