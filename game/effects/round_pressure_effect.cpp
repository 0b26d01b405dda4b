#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Worth so much for each round until the debt is due, and nothing else: neither gold nor what it gains for good counts.
class RoundPressureEffect final : public DiceFaceEffect {
 public:
  RoundPressureEffect() : DiceFaceEffect("Round Pressure") {}

  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    return result.landedFace ? RoundsLeft() * bonusPerRoundRemaining : 0;
  }
  std::optional<int> GetOwnCoinValue(const DiceFaceInstance* instance) const override {
    if (!instance) return {};
    return instance->FaceData().coinValue;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerRoundRemaining) +
                            " per round remaining. Permanent bonuses don't count");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    return format("⏰ +${} ({} remaining)", RoundsLeft() * bonusPerRoundRemaining, Counted(RoundsLeft(), "round"));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.landedFace ? Product() : "";
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override {
    return Product();
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * bonusPerRoundRemaining; }

 private:
  std::string Product() const { return format("{} x ${}", Counted(RoundsLeft(), "round"), bonusPerRoundRemaining); }
  static int RoundsLeft() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }

  int bonusPerRoundRemaining = Bind(&bonusPerRoundRemaining, "bonusPerRoundRemaining", 2, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<RoundPressureEffect>();

}  // namespace DiceGame
