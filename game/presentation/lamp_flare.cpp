#include "game/presentation/lamp_flare.h"

#include "engine/time/tween.h"

namespace DiceGame {

using namespace Engine;

void LampFlare::Created() {
  lamp = GetObject().Get<Lamp>();
  rest = lamp->light.color;
}

void LampFlare::Flare(float strength) {
  KillTweens(this);
  Travel(this, duration, {}, [this, strength](float way) {
    lamp->light.color = rest * (1 + strength * (1 - way));
  }).With(Ease::InOutQuad);
}

}  // namespace DiceGame
