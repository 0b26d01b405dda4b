/*
 * Raises debts by a bound share and passes other amounts through unchanged. The description turns
 * the same field into a percentage, so text and effect agree.
 */
#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/tricks/curses/curse.h"

namespace DiceGame {

// Every debt costs more.
class HigherDebtCurse final : public Curse {
 public:
  HigherDebtCurse() : Curse("Loan Shark's Greed", {0.8f, 0.2f, 0.2f, 1}) {}

  std::string GetDescription() const override {
    return fmt::format("Each debt costs {}% more. Lasts entire table", Engine::Round(debtIncreasePercent * 100));
  }
  int Change(Amount amount, int value) const override {
    // With 0.25, a debt of 40 becomes Round(1.25 * 40) = 50.
    return amount == Amount::Debt ? Engine::Round((1 + debtIncreasePercent) * static_cast<float>(value)) : value;
  }

 private:
  // 0.25 is 25 % more.
  float debtIncreasePercent = Bind(&debtIncreasePercent, "debtIncreasePercent", 0.25f, Engine::AtLeast(0));
};

template TrickPtr MakeTrick<HigherDebtCurse>();

}  // namespace DiceGame
