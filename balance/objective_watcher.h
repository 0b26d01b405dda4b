#pragma once

#include "game/objectives/table_objective_system.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Sets the same objective at every table, beside the one that the game has drawn, and pays nothing for it.
class ObjectiveWatcher final : public TableObjectiveSystem {
 public:
  explicit ObjectiveWatcher(const TableObjectiveData& watched) : watched(watched) { drawsObjectives = false; }

  void Activated() override {
    TableObjectiveSystem::Activated();
    StartObjective(watched);
    LoanSharkSystem::Instance().OnTableChanged.SubscribeWhileActive(this, [this](int, int) {
      // The last table has taken its objective with it.
      if (!GetCurrentObjective()) StartObjective(watched);
    });
  }

 private:
  int GetReward() const override { return 0; }
  bool MayExist() override { return true; }

  const TableObjectiveData& watched;
};

}  // namespace DiceGame
