#pragma once

#include <optional>

#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// The pause screen, as far as a return to the game needs it.
class IPauseMenu {
 public:
  virtual ~IPauseMenu() = default;
  virtual bool IsPaused() const = 0;
  virtual void PauseGame() = 0;
};

// Brings the game back as it was when the player returns to it: paused, or running at its speed. Losing the focus
// doesn't pause it.
class ApplicationFocusHandler final : public Engine::Single<ApplicationFocusHandler> {
 public:
  static void EnsureExists();

  void Created() override;

  // What the system says; focus and pause notices often come in pairs, or twice.
  void OnApplicationFocus(bool hasFocus);
  void OnApplicationPause(bool isPaused) { OnApplicationFocus(!isPaused); }

 private:
  void Apply(bool hasFocus);
  void SaveState();
  void RestoreState();

  bool hasFocus = true;
  // While the last change is this fresh, the next one waits for its turn.
  Engine::Call cooldown = 0;
  std::optional<bool> waitingFocus;
  float savedTimeScale = 1;
  bool wasPaused = false;
};

}  // namespace DiceGame
