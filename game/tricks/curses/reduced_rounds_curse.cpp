/*
 * Cuts the rounds a debt grants. The effect and the text shown to the player both go through
 * Reduced, so the lower limit of one round holds for both.
 */
#include "game/faces/amount.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/curses/curse.h"

namespace DiceGame {

// Every debt grants fewer rounds, but always one.
class ReducedRoundsCurse final : public Curse {
 public:
  ReducedRoundsCurse() : Curse("Tight Deadline", {0.6f, 0.2f, 0.6f, 1}) {}

  std::string GetDescription() const override {
    const int rounds = Reduced(LoanSharkSystem::Instance().GetRoundsOfNewDebt());
    return fmt::format("{} round{} per debt. Lasts entire table", rounds, rounds == 1 ? "" : "s");
  }
  int Change(Amount amount, int value) const override { return amount == Amount::Rounds ? Reduced(value) : value; }

 private:
  // With a reduction of 2, 5 rounds become 3, while 2 rounds become max(1, 0) = 1.
  int Reduced(int rounds) const { return std::max(1, rounds - roundsReduction); }

  int roundsReduction = Bind(&roundsReduction, "roundsReduction", 1, Engine::AtLeast(0));
};

template TrickPtr MakeTrick<ReducedRoundsCurse>();

}  // namespace DiceGame
