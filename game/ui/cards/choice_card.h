#pragma once

#include "engine/widgets/image.h"

namespace DiceGame {

// A card of which the player may take one. It comes in after those before it in the row.
Engine::Image& AddChoiceCard(const Engine::Widget& row, const std::string& name, Engine::Vec2 size, Engine::Color edge);

// For a card that can be clicked anywhere: it comes towards the pointer.
void LiftUnderPointer(Engine::Image& card);

// The player can't have it now.
void FlashRed(Engine::Image& card, float seconds);

}  // namespace DiceGame
