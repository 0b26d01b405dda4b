/*
 * Pays pips whenever the charges kept by ChargerEffect are full: OnLanded in the base adds
 * charges, sets them back to zero and then calls Fire. Payment, rules text and power estimate take
 * their amount from Pips(), so they change together.
 */
#include "game/effects/charger_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips each time it is charged.
class ChargedPipsEffect final : public ChargerEffect {
 public:
  ChargedPipsEffect() : ChargerEffect("Charged Pips") {}

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  int GetPowerBonus(const DiceFaceData&) const override { return std::max(3, 2 * Pips() / maxCharges); }

 private:
  void Fire(DiceFaceInstance& instance) const override {
    const int pips = CurrencySystem::Instance().AwardPips(Pips());
    Notify(instance, NotificationType::Bonus, EffectLogFormatter::FormatPipGain(pips));
  }
  // With 3 charges and pipsToGrant 2 this is 2, or 6 if multiplied; with pipsToGrant 0 it is 3, or
  // 9.
  int Pips() const { return (pipsToGrant > 0 ? pipsToGrant : maxCharges) * (multiplyByCharges ? maxCharges : 1); }
  std::string Grant() const override { return Counted(Pips(), "pip"); }
  std::string GrantNow(const DiceFaceInstance&) const override {
    return Counted(CurrencySystem::GainOf(Pips()), "pip");
  }

  // 0: as many as charges.
  int pipsToGrant = Bind(&pipsToGrant, "pipsToGrant", 0, Engine::AtLeast(0));
  bool multiplyByCharges = Bind(&multiplyByCharges, "multiplyByCharges", false);
};

template EffectPtr MakeEffect<ChargedPipsEffect>();

}  // namespace DiceGame
