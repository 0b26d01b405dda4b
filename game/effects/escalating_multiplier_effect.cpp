#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier that grows with each use the face has lost. Nothing takes any from it yet, so it burns steadily.
class EscalatingMultiplierEffect final : public DiceFaceEffect {
 public:
  EscalatingMultiplierEffect() : DiceFaceEffect("Escalating Multi") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? After(UsesLost(*result.faceInstance)) : After(0);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    if (incrementPerUseLost == 0) return BuildDescription(FormatMultiplier(After(0)));
    return BuildDescription(
        format("{} (full). {} per use lost", FormatMultiplier(After(0)), FormatMultiplier(incrementPerUseLost)));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override {
    return "Multi bonus";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.multiplier > 0 ? format("+{}x", Short(result.multiplier)) : "";
  }

 private:
  static int UsesLost(const DiceFaceInstance& instance) { return instance.MaxUses() - instance.CurrentUses(); }
  float After(int usesLost) const {
    return std::max(minMultiplierBonus, baseMultiplierAtFullUses + incrementPerUseLost * static_cast<float>(usesLost));
  }

  float baseMultiplierAtFullUses =
      Bind(&baseMultiplierAtFullUses, "baseMultiplierAtFullUses", 0.5f, Engine::AtLeast(0));
  float incrementPerUseLost = Bind(&incrementPerUseLost, "incrementPerUseLost", 0.1f, Engine::AtLeast(0));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.25f, Engine::AtLeast(0.25));
};

template EffectPtr MakeEffect<EscalatingMultiplierEffect>();

}  // namespace DiceGame
