#pragma once

#include "game/faces/dice_instance_data.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Takes one die out of play: its faces don't count, and none can be put there. One die always stays free, whatever
// else is locked.
class LockedDie final : public Trick {
 public:
  using Trick::Trick;

  bool Allows(const DiceFaceInstance& face) const override { return !lockedDice || lockedDice != face.ParentDice(); }
  std::string GetPenaltyText() const override { return lockedDice ? Trick::GetPenaltyText() : "No die can be spared"; }
  std::string GetLocked() const override;
  bool AllowsPlacing(const DiceInstanceData& dice, int) const override { return !lockedDice || lockedDice != &dice; }

  void Created() override { Choose(); }
  void Activated() override;

 private:
  // Keeps its die where it can, and draws another one otherwise.
  void Choose();

  Engine::Ref<const DiceInstanceData> lockedDice;
};

}  // namespace DiceGame
