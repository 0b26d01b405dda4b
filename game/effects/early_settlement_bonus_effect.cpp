/*
 * Adds pips to the amount paid when a debt is covered with its first roll. It does so as a
 * stacking rule: it names the amount it changes and how one application changes it, and leaves the
 * combining to its base class.
 */
#include "game/effects/stacking_effect.h"
#include "game/faces/amount.h"
#include "game/run/currency_system.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// More pips for covering a debt with its first roll.
class EarlySettlementBonusEffect final : public StackingEffect {
 public:
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription(format("{} for covering a debt with its first roll{}",
                                          Bold("+" + Counted(bonusPerFace, "pip")), StackingMarker()));
  }

  std::string GetStateDescription(const DiceFaceInstance&) const override {
    // Starts the rules from 0, so the text shows what they yield together, not this face's share.
    return format("⚡ Covered with the first roll: +{}",
                  Counted(CurrencySystem::GainOf(Ruled(Amount::EarlyPips, 0)), "pip"));
  }

 private:
  Amount ChangedAmount() const override { return Amount::EarlyPips; }
  // Stops at the limit of int instead of overflowing.
  int ChangeOnce(int value) const override { return Engine::SaturatingAdd(value, bonusPerFace); }
  int RankOf(const DiceFaceInstance&) const override { return 0; }

  // Shown nowhere yet.
  std::string bonusIcon = Bind(&bonusIcon, "bonusIcon");
  int bonusPerFace = Bind(&bonusPerFace, "bonusPerFace", 1, Engine::Between(1, 5));
};

template EffectPtr MakeEffect<EarlySettlementBonusEffect>();

}  // namespace DiceGame
