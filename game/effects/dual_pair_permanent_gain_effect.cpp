/*
 * Raises the face's own coin value for good when it lands together with a partner face. The roll
 * is searched for the first partner, then for the second, and the first one found sets the gain,
 * so at most one gain is added per landing. The inherited self value setting decides separately
 * whether the face pays its own coins.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// Worth more for good after each roll with one of two partners. The first one counts before the second.
class DualPairPermanentGainEffect final : public EffectWithSelfValue {
 public:
  DualPairPermanentGainEffect() : EffectWithSelfValue("Synergy") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    const auto isWith = [&](const DiceFaceData* partner) {
      // An unset partner counts as absent. The face itself is left out of the count, so a partner
      // of its own kind needs a second such face in the roll.
      return partner && CountOthers(result, allResults, IsOfKind(*partner)) > 0;
    };
    // With gains of 2 and 5 and both partners present, the gain is 2, not 7, and several copies of
    // a partner bring no more than one. Zero means that neither was found, as the settings start
    // at 1.
    const int gain = isWith(targetFace1) ? coinValueGain1 : isWith(targetFace2) ? coinValueGain2 : 0;
    if (gain == 0) return;
    AddPermanentCoinValueBonus(instance, gain);
    Notify(instance, NotificationType::Bonus, EffectLogFormatter::FormatPermanentGain(gain));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    if (!targetFace1 && !targetFace2) return BuildDescription("No target faces configured");
    if (targetFace1 && targetFace2)
      return BuildDescription(format("Gains {} with {} or {} with {}{}", FormatCoins(coinValueGain1),
                                     LinkedFaceName(targetFace1), FormatCoins(coinValueGain2),
                                     LinkedFaceName(targetFace2), PermanentMarker));
    // Exactly one partner is set from here on, and its own gain goes with it.
    return BuildDescription(format("Gains {} when selected with {}{}",
                                   FormatCoins(targetFace1 ? coinValueGain1 : coinValueGain2),
                                   LinkedFaceName(targetFace1 ? targetFace1 : targetFace2), PermanentMarker));
  }
  std::string FindFault() const override {
    return targetFace1 || targetFace2 ? "" : "[DualPairPermanentGainEffect] At least one target face must be set!";
  }

 private:
  const DiceFaceData* targetFace1 = Bind(&targetFace1, "targetFace1");
  int coinValueGain1 = Bind(&coinValueGain1, "coinValueGain1", 1, Engine::AtLeast(1));
  const DiceFaceData* targetFace2 = Bind(&targetFace2, "targetFace2");
  int coinValueGain2 = Bind(&coinValueGain2, "coinValueGain2", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<DualPairPermanentGainEffect>();

}  // namespace DiceGame
