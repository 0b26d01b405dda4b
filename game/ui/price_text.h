#pragma once

#include <fmt/format.h>

#include <string>

#include "engine/sprites/look.h"

namespace Engine {
class Button;
}

namespace DiceGame {

// "FREE", "3": for a button that says what it is paid with.
inline std::string PriceText(int pips) { return pips == 0 ? "FREE" : fmt::format("{}", pips); }

// "0 pips", "1 pip", "3 pips"
inline std::string InPips(int pips) { return fmt::format("{} {}", pips, pips == 1 ? "pip" : "pips"); }

// "FREE", "1 pip", "3 pips"
inline std::string PriceInPips(int pips) { return pips == 0 ? "FREE" : InPips(pips); }

// The picture of pips on the left of a button: its number is a price, nothing that is left.
void MarkAsPaidInPips(const Engine::Button& button);

// On any screen a price in red is too high. It can only be read on a dark button, which also invites less.
void ShowWhetherAffordable(Engine::Button& button, Engine::Look::ButtonKind kind, bool isAffordable);

}  // namespace DiceGame
