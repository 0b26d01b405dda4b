/*
 * Raises the coin value of a face instance permanently when it lands together with its partner. It
 * changes no scoring method itself; the gain goes into the instance's bonus, and the player is
 * told of it.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// Grows for good whenever its partner is selected with it.
class PairPermanentGainEffect final : public EffectWithSelfValue {
 public:
  PairPermanentGainEffect() : EffectWithSelfValue("Synergy") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    if (!targetFace) return;
    // Any count above 0 will do, so several partners in one roll still bring a single gain of
    // coinValueGain.
    if (!CountOthers(result, allResults, IsOfKind(*targetFace))) return;
    AddPermanentCoinValueBonus(instance, coinValueGain);
    Notify(instance, NotificationType::Bonus, EffectLogFormatter::FormatPermanentGain(coinValueGain));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    if (!targetFace) return BuildDescription("No target face configured");
    return BuildDescription(format("Gains {} when selected with {}{}", FormatCoins(coinValueGain),
                                   LinkedFaceName(targetFace), PermanentMarker));
  }
  std::string FindFault() const override {
    // Without a target OnLanded returns at once and the face could never grow.
    return targetFace ? "" : "[PairPermanentGainEffect] Target face is not set!";
  }

 private:
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace");
  int coinValueGain = Bind(&coinValueGain, "coinValueGain", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<PairPermanentGainEffect>();

}  // namespace DiceGame
