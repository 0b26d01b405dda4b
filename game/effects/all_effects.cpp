#include "game/faces/effect_types.h"

namespace DiceGame {

void AddAllEffects(EffectTypes&) {}

}  // namespace DiceGame
