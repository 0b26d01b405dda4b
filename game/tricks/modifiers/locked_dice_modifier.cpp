/*
 * Words a boss modifier for which LockedDie supplies the locked die. Each text asks GetLocked
 * anew, so it can name the die as soon as there is one.
 */
#include "game/tricks/locked_die.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

class LockedDiceModifier final : public LockedDie<BossRoundModifier> {
 public:
  LockedDiceModifier() : LockedDie("Locked Dice") {}
  std::string GetDescription() const override { return "All faces on a random dice are locked"; }
  std::string GetExplanation() const override {
    const std::string locked = GetLocked();
    return (locked.empty() ? "" : "Locked: " + locked + ". ") +
           "Its faces pay nothing when they land, and you can't change them.";
  }
  std::string GetPenaltyText() const override {
    const std::string locked = GetLocked();
    // With nothing locked yet there is nothing to name, so LockedDie's own text stands in.
    return locked.empty() ? LockedDie::GetPenaltyText() : "1 dice locked (all faces): " + locked;
  }
};

template TrickPtr MakeTrick<LockedDiceModifier>();

}  // namespace DiceGame
