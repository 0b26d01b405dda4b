#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// Seconds until the first coins arrive.
inline constexpr float CoinFlightSeconds = 0.3f;
inline constexpr int MostCoinsInFlight = 30;

// Lets coins fly to a widget, from another one or from a point of the screen. Nothing but a sight: whoever gets them
// counts for himself.
void FlyCoins(const Engine::Widget& from, const Engine::Widget& to, int count);
void FlyCoins(Engine::Vec2 from, const Engine::Widget& to, int count);

}  // namespace DiceGame
