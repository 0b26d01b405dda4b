#pragma once

namespace DiceGame {

// What an effect is about, as the player is told.
enum class EffectCategory {
  None,
  Synergy,
  Passive,
  Evolution,
  Multiplier,
  Destructive,
  Chance,
  Utility,
  Rotation,
  Basic,
  Charger,
  Economy
};

}  // namespace DiceGame
