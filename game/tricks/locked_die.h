#pragma once

#include "game/faces/dice_instance_data.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// The same die as before, or any other where it has gone; never the last free one, without which no roll would pay.
Engine::Ref<const DiceInstanceData> ChooseDieToLock(const Engine::Ref<const DiceInstanceData>& before);
// By its faces, as the player sees them.
std::string NameLockedDie(const DiceInstanceData& die);

// Takes one die out of play: its faces don't count, and none can be put there. One die always stays free, whatever
// else is locked.
template <class Kind>
class LockedDie : public Kind {
 public:
  using Kind::Kind;

  bool Allows(const DiceFaceInstance& face) const override { return !lockedDie || lockedDie != face.ParentDice(); }
  std::string GetPenaltyText() const override { return lockedDie ? Kind::GetPenaltyText() : "No die can be spared"; }
  std::string GetLocked() const override { return lockedDie ? NameLockedDie(*lockedDie) : ""; }
  bool AllowsPlacing(const DiceInstanceData& die, int) const override { return !lockedDie || lockedDie != &die; }

  void Created() override { Choose(); }
  // Others may have locked dice since it was prepared.
  void Activated() override { Choose(); }

 private:
  // It must let go of its die first, to see whether others hold it, too.
  void Choose() { lockedDie = ChooseDieToLock(std::exchange(lockedDie, {})); }

  Engine::Ref<const DiceInstanceData> lockedDie;
};

}  // namespace DiceGame
