#include "game/faces/amount.h"
#include "game/profiles/make_die_effect.h"

namespace DiceGame {

// Each round pays so many pips, in place of the usual ones.
class IncreasedPipIncomeEffect final : public DieEffect {
 public:
  IncreasedPipIncomeEffect() : DieEffect("Increased Pip Income") {}

  std::string GenerateDescription() const override {
    return fmt::format("Gain {} {} every round", pipsPerRound, pipsPerRound == 1 ? "pip" : "pips");
  }
  int Change(Amount amount, int value, DebtSoFar&) const override {
    return amount == Amount::RoundPips ? pipsPerRound : value;
  }

 private:
  int pipsPerRound = Bind(&pipsPerRound, "pipsPerRound", 2, Engine::AtLeast(0));
};

template DieEffectPtr MakeDieEffect<IncreasedPipIncomeEffect>();

}  // namespace DiceGame
