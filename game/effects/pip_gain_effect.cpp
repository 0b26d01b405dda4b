/*
 * Awards a fixed number of pips each time its face lands, whatever else was selected.
 */
#include "game/effects/effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips with each selection.
class PipGainEffect final : public DiceFaceEffect {
 public:
  PipGainEffect() : DiceFaceEffect("Pip Gain") {}

  void OnLanded(DiceFaceInstance&, const DiceRollResult&, RollResults) const override {
    CurrencySystem::Instance().AwardPips(Pips());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override { return BuildDescription(FormatPips(Pips())); }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * Pips(); }

 private:
  // minPips is a floor: 1 per landing with a minimum of 3 pays 3. Award, description and power all
  // ask here, so they can't drift apart.
  int Pips() const { return std::max(pipsPerLanding, minPips); }

  int pipsPerLanding = Bind(&pipsPerLanding, "pipsPerLanding", 1, Engine::AtLeast(1));
  int minPips = Bind(&minPips, "minPips", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<PipGainEffect>();

}  // namespace DiceGame
