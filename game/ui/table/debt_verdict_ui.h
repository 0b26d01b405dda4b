#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/flow/debt_verdict.h"

namespace DiceGame {

// A stamp on the table: a paid debt is a feast, and what is missing stands there before the run is over. A click ends
// it.
class DebtVerdictUI final : public DebtVerdict {
 public:
  // Seconds that the stamp falls, and that it stands.
  float fallDuration = 0.16f;
  float standDuration = 1.05f;
  // Parts of its size that it falls from.
  float fallScale = 2.4f;
  // How loud the music is meanwhile.
  float musicPresence = 0.15f;

  void Begin() override;
  bool IsOver() const override { return !show.IsRunning(); }

  // Builds the stamp on this component's widget.
  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  Engine::Routine Show(bool isPaid);
  void ThrowSparks();
  void Fall();
  void PutAway();

  Engine::Image* stamp = nullptr;
  Engine::Label* text = nullptr;
  Engine::RoutineHandle show;
};

}  // namespace DiceGame
