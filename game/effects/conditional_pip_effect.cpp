/*
 * Awards pips when the face is selected in a roll that also holds its target face. OnLanded counts
 * the partners among the other results, turns their number into pips, caps it and passes it to the
 * currency system; the notice repeats the gain that came back. Coins are left to the base class.
 */
#include "game/effects/effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips when selected with its partner, once or for each of them.
class ConditionalPipEffect final : public DiceFaceEffect {
 public:
  ConditionalPipEffect() : DiceFaceEffect("Conditional Pips") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    if (!targetFace) return;
    const int partners = CountOthers(result, allResults, IsOfKind(*targetFace));
    if (partners == 0) return;
    // Two pips and three partners make 6 if each partner counts, otherwise 2; a limit of 5 then
    // brings the 6 down to 5.
    int pips = pipsToGrant * (grantPerMatchingFace ? partners : 1);
    if (maxPipsPerRoll > 0) pips = std::min(pips, maxPipsPerRoll);
    // AwardPips both pays and returns the gain, so it is called once and its text kept for either
    // form of the notice.
    const std::string gain = EffectLogFormatter::FormatPipGain(CurrencySystem::Instance().AwardPips(pips));
    Notify(instance, NotificationType::Bonus,
           grantPerMatchingFace && partners > 1 ? format("{} ({}x target)", gain, partners) : gain);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    const std::string pips = FormatPips(pipsToGrant), partner = LinkedFaceName(targetFace);
    return BuildDescription(grantPerMatchingFace ? format("{} per {} selected", pips, partner)
                                                 : format("{} when selected with {}", pips, partner));
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // 1 pip gives 0.8, rounded to 1; 5 pips give 4.
    return std::max(1, Engine::Round(static_cast<float>(pipsToGrant) * 2 * 0.4f));
  }
  std::string FindFault() const override {
    return targetFace ? "" : "[ConditionalPipEffect] No target face configured!";
  }

 private:
  // By either key.
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
  int pipsToGrant = Bind(&pipsToGrant, "pipsToGrant", 1, Engine::AtLeast(1));
  bool grantPerMatchingFace = Bind(&grantPerMatchingFace, "grantPerMatchingFace", false);
  // 0: no limit.
  int maxPipsPerRoll = Bind(&maxPipsPerRoll, "maxPipsPerRoll", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<ConditionalPipEffect>();

}  // namespace DiceGame
