#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Writes down what a run opens: levels of difficulty, sets of dice, and the achievements for both. It stands behind the
// other recorders, so that what they have counted is in the records.
class WinRecorder final : public Engine::Component {
 public:
  void Created() override;

 private:
  void HandleRunCompleted();
};

}  // namespace DiceGame
