#include "game/effects/effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips for two or more selected faces of its kind, paid once a turn for all of them.
class PipPerMatchEffect final : public DiceFaceEffect {
 public:
  PipPerMatchEffect() : DiceFaceEffect("Pip Match") {}

  void OnLanded(DiceFaceInstance&, const DiceRollResult& result, RollResults allResults) const override {
    if (!result.landedFace || !IsFirstOfKind(result, allResults)) return;
    int faces = 1 + CountOthersOfKind(result, allResults);
    CurrencySystem::Instance().AwardPips(faces > 1 ? faces * pipsPerMatch : minPips);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    std::string text =
        format("{} per {} selected, from two on", FormatPips(pipsPerMatch), NameOr(face, "matching face"));
    if (minPips > 0) text += format(", {} base", FormatPips(minPips));
    return BuildDescription(text);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * (pipsPerMatch + minPips); }

 private:
  // The one face that pays for its whole kind.
  static bool IsFirstOfKind(const DiceRollResult& own, RollResults allResults) {
    for (const DiceRollResult& result : allResults)
      if (result.faceInstance && result.landedFace->IsSameKind(*own.landedFace)) return IsSameInstance(result, own);
    return true;
  }

  int pipsPerMatch = Bind(&pipsPerMatch, "pipsPerMatch", 1, Engine::AtLeast(1));
  // For a lone face.
  int minPips = Bind(&minPips, "minPips", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<PipPerMatchEffect>();

}  // namespace DiceGame
