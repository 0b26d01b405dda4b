/*
 * Pays extra coins while exactly three rounds of a debt remain, and keeps the face protected from
 * breaking. Scoring and state text go by RoundsUntilItPays, which reads the loan shark's count.
 * The protection is separate: it is marked when the face is applied and again at the end of each
 * turn.
 */
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Coins in one round of each debt, from a face that nothing breaks.
class DiamondInTheRoughEffect final : public EffectWithSelfValue {
 public:
  DiamondInTheRoughEffect() : EffectWithSelfValue("Diamond") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    // Must be exactly 0: 4 rounds remaining give 1, 3 give 0 and pay, 2 give -1 and the chance is
    // past.
    return RoundsUntilItPays() == 0 ? Engine::SaturatingAdd(own, firstRoundBonus) : own;
  }
  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override { instance.MarkAsProtected(); }
  // Others may have taken the protection away.
  void OnTurnEnd(DiceFaceInstance& instance) const override { instance.MarkAsProtected(); }

  // Goes with the words Cannot break in the rules text below.
  bool TellsOfProtection() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("{} with {} rounds remaining. {}.", FormatCoins(firstRoundBonus), PayingRound, Bold("Cannot break")));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int bonus, float) const override {
    return format("+{} ({} rounds remaining)", Money(bonus), PayingRound);
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    const int wait = RoundsUntilItPays();
    if (wait == 0) return format("💎 {} rounds remaining: +{} bonus coins!", PayingRound, firstRoundBonus);
    // Between two rolls, the next round is the one that comes now.
    return wait == 1 && IsChoosing() ? format("💎 +{} coins next round", firstRoundBonus) : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return Engine::Round(static_cast<float>(firstRoundBonus) * 0.25f);
  }

 private:
  // Scoring and the texts share this number, so the paying round is moved here alone.
  static constexpr int PayingRound = 3;
  // Negative once it has paid.
  static int RoundsUntilItPays() { return LoanSharkSystem::Instance().GetRoundsRemaining() - PayingRound; }

  int firstRoundBonus = Bind(&firstRoundBonus, "firstRoundBonus", 10, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<DiamondInTheRoughEffect>();

}  // namespace DiceGame
