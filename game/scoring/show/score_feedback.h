#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// How great a roll with so many coins feels, from 0 to 1: by its share of the debt, and a little by the sum itself.
float GreatnessOf(int coins);

// What the player hears and feels when the coins of a face come in. Once the whole roll is counted, sound, dice, coins
// on the table, lamp and camera answer together, the more the greater it is. Nobody waits for any of it.
class ScoreFeedback final : public Engine::Component {
 public:
  void Activated() override;
};

}  // namespace DiceGame
