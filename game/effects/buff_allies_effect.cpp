/*
 * Raises the coin value of the other selected faces for good. OnLanded and the breakdown line both
 * get the faces from ReceiversOf, so the warning about having no receivers agrees with what
 * landing will do. The gain is stored on the allies, not here, and nothing in this effect takes it
 * back.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// Every other selected face is worth more from now on.
class BuffAlliesEffect final : public EffectWithSelfValue {
 public:
  BuffAlliesEffect() : EffectWithSelfValue("Support") {}

  // Each landing adds again: an ally buffed in two rolls at the default of 1 has gained 2. The
  // message gives the gain per face, not the sum, and is left out if there was nobody to buff.
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<std::string> names;
    for (const FaceInstancePtr& ally : ReceiversOf(instance, allResults)) {
      AddPermanentCoinValueBonus(*ally, coinValueBonusPerBuff);
      names.push_back(ally->Title());
    }
    if (!names.empty())
      Notify(instance, NotificationType::Passive,
             EffectLogFormatter::FormatFaceInteractionSmart("Buffed", names, coinValueBonusPerBuff));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Other selected faces gain {}{}", FormatCoins(coinValueBonusPerBuff), PermanentMarker));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    return result.faceInstance ? WarnIfNone(ReceiversOf(*result.faceInstance, allResults)) : "";
  }
  // The default of 1 counts as 10.
  int GetPowerBonus(const DiceFaceData&) const override { return coinValueBonusPerBuff * 10; }

 private:
  int coinValueBonusPerBuff = Bind(&coinValueBonusPerBuff, "coinValueBonusPerBuff", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<BuffAlliesEffect>();

}  // namespace DiceGame
