/*
 * Grants a multiplier as long as the die that carries the face has enough empty sides. The sides
 * are counted anew at each question, so the bonus follows the die as it is filled or emptied, and
 * nothing is stored. Without a face instance there are neither coins nor multiplier.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier while its die has enough empty sides.
class YinYangEffect final : public EffectWithSelfValue {
 public:
  YinYangEffect() : EffectWithSelfValue("Empty Slots") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    return result.faceInstance ? EffectWithSelfValue::CalculatePoints(result, allResults) : 0;
  }
  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    const DiceInstanceData* die = result.faceInstance ? result.faceInstance->ParentDice() : nullptr;
    // Reaching the threshold is enough: with the default of 3, three empty sides give the bonus
    // and two give 0.
    return die && die->CountEmptySides() >= requiredEmptySlots ? multiplierBonus : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  CountedRule GetCountedRule() const override { return CountedRule::YinYang; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Provides {} if this dice has <b>{}+ empty slots</b>",
                                   FormatMultiplier(multiplierBonus), requiredEmptySlots));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    int empty = instance.ParentDice()->CountEmptySides();
    if (empty >= requiredEmptySlots) return format(" {} empty slots - +{}x multi ✓", empty, Short(multiplierBonus));
    // With 1 empty side and 3 required it asks for 2 more.
    return format(" {} empty slots (need {} more for +{}x multi)", empty, requiredEmptySlots - empty,
                  Short(multiplierBonus));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.faceInstance) return "";
    // Asks the scoring method instead of counting again, so both use the same threshold.
    if (CalculateMultiplierBonus(result, allResults) == 0) return "<color=#808080>Not enough empty slots</color>";
    return format("Empty Slots: +{}x Multi", Short(multiplierBonus));
  }
  // The default of 3 gives 3 * 5 * 0.5 = 7.5 before rounding.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(multiplierBonus * 5 * 0.5f); }

 private:
  // At 0 the condition holds on any die.
  int requiredEmptySlots = Bind(&requiredEmptySlots, "requiredEmptySlots", 3, Engine::Between(0, 6));
  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 3, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<YinYangEffect>();

}  // namespace DiceGame
