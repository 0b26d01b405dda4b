/*
 * Gives a multiplier that starts at a base value and rises by a fixed step with each use the face
 * has lost. One formula yields it for scoring and for the description and state texts, with the
 * lost uses derived from the instance each time. The notification and the breakdown print the
 * multiplier they are given and add the lost uses as a remark.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier that grows with each use the face has lost. Nothing takes any from it yet, so it burns steadily.
class EscalatingMultiplierEffect final : public DiceFaceEffect {
 public:
  EscalatingMultiplierEffect() : DiceFaceEffect("Escalating Multi") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    // Without an instance there are no uses to count, so the face scores as if it were full.
    return result.faceInstance ? After(UsesLost(*result.faceInstance)) : After(0);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    // With no step the multiplier is constant, so the text drops the part about lost uses.
    if (incrementPerUseLost == 0) return BuildDescription(FormatMultiplier(After(0)));
    return BuildDescription(
        format("{} (full). {} per use lost", FormatMultiplier(After(0)), FormatMultiplier(incrementPerUseLost)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // Two decimals keep a value such as 0.25 exact, which one decimal would not.
    return format("Current: +{}x", Engine::Trimmed(After(UsesLost(instance)), 2));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float multiplier) const override {
    return format("+{}x multi{}", Engine::Fixed(multiplier, 1), Lost(*result.faceInstance));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance || result.multiplier <= 0) return "";
    return format("+{}x multi{}", Short(result.multiplier), Lost(*result.faceInstance));
  }

 private:
  static int UsesLost(const DiceFaceInstance& instance) { return instance.MaxUses() - instance.CurrentUses(); }
  static std::string Lost(const DiceFaceInstance& instance) {
    const int lost = UsesLost(instance);
    return lost > 0 ? format(" ({} lost)", Counted(lost, "use")) : "";
  }
  float After(int usesLost) const {
    // By default this is 0.5 when full and 0.5 + 0.1 * 3 = 0.8 after three lost uses. The floor
    // matters for a low base: with base 0, two lost uses give 0.2, raised to 0.25, and the third
    // gives 0.3.
    return std::max(minMultiplierBonus, baseMultiplierAtFullUses + incrementPerUseLost * static_cast<float>(usesLost));
  }

  float baseMultiplierAtFullUses =
      Bind(&baseMultiplierAtFullUses, "baseMultiplierAtFullUses", 0.5f, Engine::AtLeast(0));
  float incrementPerUseLost = Bind(&incrementPerUseLost, "incrementPerUseLost", 0.1f, Engine::AtLeast(0));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.25f, Engine::AtLeast(0.25));
};

template EffectPtr MakeEffect<EscalatingMultiplierEffect>();

}  // namespace DiceGame
