/*
 * Supplies only the name, colour and text of a curse; choosing the die and refusing its faces is
 * left to LockedDie.
 */
#include "game/tricks/curses/curse.h"
#include "game/tricks/locked_die.h"

namespace DiceGame {

class LockedDiceCurse final : public LockedDie<Curse> {
 public:
  LockedDiceCurse() : LockedDie("Frozen Die", {0.4f, 0.4f, 0.5f, 1}) {}

  std::string GetDescription() const override {
    return "One die can't be changed, and pays nothing when it lands. Lasts entire table";
  }
};

template TrickPtr MakeTrick<LockedDiceCurse>();

}  // namespace DiceGame
