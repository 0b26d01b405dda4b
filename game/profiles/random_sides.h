#pragma once

#include <string>

#include "game/faces/dice_face_data.h"

namespace DiceGame {

// What die effects that bring faces share.

// New faces, drawn from these, on random empty sides of random dice, for as long as there are any.
void PutOnRandomSides(const FaceList& faces, int count, bool isGold);
// " (Rare)"; nothing for common ones.
std::string RarityInBrackets(FaceRarity rarity);

}  // namespace DiceGame
