#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Writes down how debts, tables and runs end, and reports it to the achievements.
class DebtRecorder final : public Engine::Component {
 public:
  void Created() override;

 private:
  void CountDebt();
  void CountTable();
  void CountWin();
  void CountLoss();
};

}  // namespace DiceGame
