#pragma once

#include "engine/widgets/widget.h"
#include "game/profiles/dice_profile.h"

namespace DiceGame {

// Canvas units: what all pages share with the buttons below them.
inline constexpr float PageMargin = 110, PageWidth = 660;

// All that is written of a set of dice: its name, what it does, and how the player has fared with it or what would open
// it. A page never changes; another one takes its place.
Engine::Widget& BuildProfilePage(const Engine::Widget& parent, const DiceProfile& profile);

}  // namespace DiceGame
