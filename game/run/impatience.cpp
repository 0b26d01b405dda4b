/*
 * Passes a click or the space key on as OnClick, but only while results are calculated and time
 * isn't stopped.
 */
#include "game/run/impatience.h"

#include "engine/objects/world.h"
#include "game/run/turn_state.h"

namespace DiceGame {

void Impatience::Created() {
  action.performed.Subscribe(this, [this] {
    const bool isPaused = Engine::World::Current().TimeScale() == 0;
    if (!isPaused) OnClick.Raise();
  });
  TurnState::Instance().OnStateChanged.Subscribe(
      this, [this](GameState state) { state == GameState::CalculatingResults ? action.Enable() : action.Disable(); });
}

}  // namespace DiceGame
