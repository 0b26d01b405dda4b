#include "game/effects/effect.h"

namespace DiceGame {

// Grows for good whenever its partner is selected with it.
class PairPermanentGainEffect final : public EffectWithSelfValue {
 public:
  PairPermanentGainEffect() : EffectWithSelfValue("Synergy") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    if (!targetFace) return;
    if (!CountOthers(result, allResults, [&](const DiceFaceData& other) { return other.IsSameKind(*targetFace); }))
      return;
    AddPermanentCoinValueBonus(instance, coinValueGain);
    Notify(instance, NotificationType::Bonus, PreviewEffect());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    if (!targetFace) return BuildDescription("No target face configured");
    return BuildDescription(format("Gains {} when selected with {}{}", FormatCoins(coinValueGain),
                                   LinkedFaceName(targetFace), PermanentMarker));
  }
  bool HasComboWith(const DiceFaceData& otherFace) const override {
    return targetFace && otherFace.IsSameKind(*targetFace);
  }
  std::string FindFault() const override {
    return targetFace ? "" : "[PairPermanentGainEffect] Target face is not set!";
  }

 private:
  std::string PreviewEffect() const override { return EffectLogFormatter::FormatPermanentGain(coinValueGain); }

  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace");
  int coinValueGain = Bind(&coinValueGain, "coinValueGain", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<PairPermanentGainEffect>();

}  // namespace DiceGame
