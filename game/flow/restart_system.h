#pragma once

#include "engine/input/input_action.h"
#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// Begins the run anew when the player holds the restart key, or asks for it in the pause menu. A key that is still down
// from the last run must be let go first.
class RestartSystem final : public Engine::Single<RestartSystem> {
 public:
  // Seconds of the game's time: a pause holds it up.
  float holdDuration = 2;

  // The scene is about to go: nothing needs to fade or slide any more.
  static bool IsRestarting() { return isRestarting; }
  bool CanRestart() const;
  // False when it is refused; then everything stays as it is, also the pause.
  bool TriggerRestart();
  const Engine::InputAction& GetRestartAction() const { return restartAction; }

  // From 0 to 1 while the key is held; 0 when it was let go.
  Engine::Event<float> OnHoldProgressChanged;

  void Created() override;

 private:
  void HandlePressed();
  void HandleReleased();
  Engine::Routine Hold();

  static inline bool isRestarting = false;
  Engine::InputAction restartAction{{"<Keyboard>/x"}};
  Engine::RoutineHandle hold;
};

}  // namespace DiceGame
