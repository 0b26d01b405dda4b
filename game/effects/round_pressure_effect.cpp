/*
 * Pays coins in proportion to the rounds that LoanSharkSystem still counts, so the face is worth
 * less as that number falls. Nothing is stored here: score and state line both ask RoundsLeft
 * afresh and so agree.
 */
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Pays so much for each round until the debt is due, in place of its own coins.
class RoundPressureEffect final : public DiceFaceEffect {
 public:
  RoundPressureEffect() : DiceFaceEffect("Round Pressure") {}

  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    // With 4 rounds left at 2 coins each, it pays 8. A side without a face pays nothing.
    return result.landedFace ? RoundsLeft() * bonusPerRoundRemaining : 0;
  }
  bool PaysOwnCoins() const override { return false; }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerRoundRemaining) + " per round remaining");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    return format("⏰ +{} coins ({} remaining)", RoundsLeft() * bonusPerRoundRemaining, Counted(RoundsLeft(), "round"));
  }
  // A fixed rating that doesn't look at the running game: 2 coins per round give 6, however many
  // rounds are left.
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * bonusPerRoundRemaining; }

 private:
  static int RoundsLeft() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }

  int bonusPerRoundRemaining = Bind(&bonusPerRoundRemaining, "bonusPerRoundRemaining", 2, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<RoundPressureEffect>();

}  // namespace DiceGame
