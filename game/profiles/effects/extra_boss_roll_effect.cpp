/*
 * Gives the collector's debt extra rounds, as many as content says, when DieEffectProcessor
 * reports the start of such a debt.
 */
#include "game/profiles/make_die_effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// The collector waits a little longer.
class ExtraBossRollEffect final : public DieEffect {
 public:
  ExtraBossRollEffect() : DieEffect("Extra Boss Roll") {}

  std::string GenerateDescription() const override {
    return fmt::format("The collector's debt gets +{} extra {}", extraRolls, extraRolls == 1 ? "round" : "rounds");
  }
  void OnCollectorsDebt() const override { LoanSharkSystem::Instance().AddExtraRounds(extraRolls); }

 private:
  int extraRolls = Bind(&extraRolls, "extraRolls", 1, Engine::AtLeast(0));
};

// The name table only declares this class; without this line its call finds no body at link time.
template DieEffectPtr MakeDieEffect<ExtraBossRollEffect>();

}  // namespace DiceGame
