/*
 * Pays coins when its charges are full, in one of two ways. Either CalculatePoints adds them to
 * the roll when the face is about to fire, or Fire gives them to the ScoreSystem directly. The
 * flag addToCurrentSelection picks one and shuts the other, so a charge isn't paid twice.
 */
#include "game/effects/charger_effect.h"
#include "game/run/score_system.h"

namespace DiceGame {

// Coins each time it is charged.
class ChargedBonusCoinsEffect final : public ChargerEffect {
 public:
  ChargedBonusCoinsEffect() : ChargerEffect("Charged Bonus") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = ChargerEffect::CalculatePoints(result, allResults);
    const bool pays = addToCurrentSelection && result.faceInstance && WillFire(*result.faceInstance);
    return pays ? Engine::SaturatingAdd(own, Coins()) : own;
  }
  // Whole coins per charge, at least 2: 12 coins over 4 charges count as 3. The division needs
  // maxCharges to be above 0.
  int GetPowerBonus(const DiceFaceData&) const override { return std::max(2, Coins() / maxCharges); }

 private:
  void Fire(DiceFaceInstance& instance) const override {
    if (addToCurrentSelection) return;
    ScoreSystem::Instance().AddPoints(Coins());
    Notify(instance, NotificationType::Bonus, format("+${} bonus", Coins()));
  }
  // With 4 charges and bonusCoins at 0 this gives 4, or 16 with multiplyByCharges; with bonusCoins
  // at 3 it gives 3 or 12.
  int Coins() const { return (bonusCoins > 0 ? bonusCoins : maxCharges) * (multiplyByCharges ? maxCharges : 1); }

  std::string Grant() const override { return "+" + Counted(Coins(), "bonus coin"); }
  std::string GrantNow(const DiceFaceInstance&) const override { return "+" + Counted(Coins(), "coin"); }
  std::string FiringText() const override { return format("+{} Bonus", Coins()); }

  // 0: as many as charges.
  int bonusCoins = Bind(&bonusCoins, "bonusCoins", 0, Engine::AtLeast(0));
  bool multiplyByCharges = Bind(&multiplyByCharges, "multiplyByCharges", false);
  // Otherwise the coins come after the roll, untouched by its multipliers.
  bool addToCurrentSelection = Bind(&addToCurrentSelection, "addToCurrentSelection", true);
};

template EffectPtr MakeEffect<ChargedBonusCoinsEffect>();

}  // namespace DiceGame
