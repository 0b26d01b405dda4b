/*
 * Brightens the lamp at once and eases it back to the light remembered at creation, so that
 * overlapping flares can't drift.
 */
#include "game/presentation/lamp_flare.h"

#include "engine/time/tween.h"

namespace DiceGame {

using namespace Engine;

void LampFlare::Created() {
  lamp = GetObject().Get<Lamp>();
  rest = lamp->light;
}

void LampFlare::Flare(float strength) {
  KillTweens(this);
  Travel(this, duration, {}, [this, strength](float way) {
    const float more = strength * (1 - way);
    // At full strength the colour starts at 2.2 times its resting value.
    lamp->light.color = rest.color * (1 + 1.2f * more);
    // Reaches into the dark corners, too.
    lamp->light.poolSize = rest.poolSize * (1 + more);
  }).With(Ease::InOutQuad);
}

}  // namespace DiceGame
