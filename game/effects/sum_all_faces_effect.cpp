#include "game/effects/placed_faces.h"

namespace DiceGame {

// Worth what all other selected faces are worth by themselves, once enough of its followers lie on the dice.
class SumAllFacesEffect final : public DiceFaceEffect {
 public:
  SumAllFacesEffect() : DiceFaceEffect("Synergy") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.faceInstance || !IsFulfilled(*result.faceInstance)) return 0;
    int sum = 0;
    for (const DiceRollResult& each : allResults)
      if (each.faceInstance && (includeSelf || !IsSameInstance(each, result)))
        sum = Engine::SaturatingAdd(sum, GetEffectiveCoinValue(each));
    const int least = includeSelf ? GetEffectiveCoinValue(result) : 1;
    return std::max(least, Engine::Round(baseSumMultiplier * static_cast<float>(sum)));
  }
  bool ShouldBeCharged(const DiceFaceInstance& instance) const override {
    return requiredFace && IsFulfilled(instance);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    std::string text = requiredFace ? format("Needs {} {} on your dice to activate: ",
                                             Bold(std::to_string(minimumRequired)), LinkedFaceName(requiredFace))
                                    : "";
    text += format("Value is the sum of all {}faces that were also selected", includeSelf ? "" : "other ");
    if (baseSumMultiplier != 1) text += " x " + Short(baseSumMultiplier);
    return BuildDescription(text + ", without their rules" + (includeSelf ? "" : " or its own coins"));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!requiredFace || !instance.ParentDice()) return "";
    return format("{}: {}/{} {}", IsFulfilled(instance) ? "Active" : "Inactive, worth $0", CountRequired(instance),
                  minimumRequired, requiredFace->title);
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    return requiredFace ? GetStateDescription(*result.faceInstance) : "Sum of selected faces";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    const int power = Engine::Round(9 * baseSumMultiplier);
    return requiredFace ? Engine::Round(0.7f * static_cast<float>(power)) : power;
  }

 private:
  int CountRequired(const DiceFaceInstance& own) const { return CountPlaced(own, IsOfKind(*requiredFace)); }
  bool IsFulfilled(const DiceFaceInstance& own) const { return !requiredFace || CountRequired(own) >= minimumRequired; }

  bool includeSelf = Bind(&includeSelf, "includeSelf", false);
  float baseSumMultiplier = Bind(&baseSumMultiplier, "baseSumMultiplier", 1, Engine::AtLeast(0.1));
  // Nothing where it always works. The face itself is none of them.
  const DiceFaceData* requiredFace = Bind(&requiredFace, "requiredFace");
  int minimumRequired = Bind(&minimumRequired, "minimumRequired", 3, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<SumAllFacesEffect>();

}  // namespace DiceGame
