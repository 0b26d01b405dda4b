/*
 * Pays a multiplier when a chance succeeds, and raises that chance each time the face lands. The
 * current percentage lives in the state of the face instance, not in the effect, so each instance
 * grows on its own. Readers go through ChancePercent, which applies the limit, and OnLanded stores
 * what NextChance yields. Whether the chance is resolved and hit is asked of the base.
 */
#include "game/effects/chance_based_effect.h"

namespace DiceGame {

// A multiplier by a chance that grows with each selection.
class LuckyHorseshoeEffect final : public ChanceBasedEffect {
 public:
  LuckyHorseshoeEffect() : ChanceBasedEffect("Lucky Horseshoe") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance && IsHit(*result.faceInstance) ? multiplierBonus : 0;
  }
  // Weighs the bonus by the chance instead of asking for the outcome: a bonus of 1 at 25% gives
  // 0.25.
  float GetExpectedMultiplier(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? multiplierBonus * static_cast<float>(ChancePercent(*result.faceInstance)) / 100 : 0;
  }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // With the defaults the stored chance goes 10, 15, 20 and so on, and stays at 100 once there.
    // It rises after a hit as well as after a miss.
    instance.SetState(ChanceKey, NextChance(instance));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Chance; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{}% chance for {} (+{}% per selection){}", startingChancePercent,
                                   FormatMultiplier(multiplierBonus), chanceIncreasePerLanding, LimitMarker()));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int chance = ChancePercent(instance);
    const std::string gain = Short(multiplierBonus);
    if (!IsChanceResolved(instance))
      return format("{}% chance for +{}x multi (increases by +{}% each selection{})", chance, gain,
                    chanceIncreasePerLanding, LimitMarker());
    return IsHit(instance) ? format("LUCKY! Granted +{}x multi ({}% chance succeeded)", gain, chance)
                           : format("Unlucky - No multi ({}% chance failed)", chance);
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    // NextChance adds the step to the stored chance, so this number is right only as long as
    // OnLanded has not yet stored the raised one. The same holds for GetOutcomeMessage.
    return format("Lucky! +{}x (now {}%)", Short(multiplierBonus), NextChance(*result.faceInstance));
  }
  std::string GetOutcomeMessage(const DiceFaceInstance& instance, RollResults) const override {
    return IsHit(instance) ? "" : format("Unlucky (now {}%)", NextChance(instance));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    const DiceFaceInstance& instance = *result.faceInstance;
    const int chance = ChancePercent(instance);
    const std::string gain = format("+{}x", Short(multiplierBonus));
    // A resolved chance comes first, so even one of 100% is shown with its outcome; "Guaranteed"
    // is left for one still open.
    if (IsChanceResolved(instance))
      return format("{}%: {} {}", chance, gain, IsHit(instance) ? "(SUCCESS!)" : "(failed)");
    return chance >= 100 ? "Guaranteed: " + gain : format("{}%: {}", chance, gain);
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult& result) const override {
    const int chance = ChancePercent(*result.faceInstance);
    return {.isMultiplier = true,
            .chancePercent = chance,
            .chanceDescription = format("{}% chance for +{}x multi", chance, Short(multiplierBonus)),
            .potentialValue = multiplierBonus};
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // Takes the middle between start and limit, with 100 standing in when there is no limit. The
    // defaults give (10 + 100) / 2 = 55, and so 1 * 0.55 * 5 = 2.75 before rounding.
    const int mean = (startingChancePercent + (maxChancePercent > 0 ? maxChancePercent : 100)) / 2;
    return Engine::Round(multiplierBonus * static_cast<float>(mean) / 100 * 5);
  }
  std::string FindFault() const override {
    // With a start of 50 and a limit of 30, Limited would yield 30 from the first read on, and no
    // landing could raise it.
    return maxChancePercent > 0 && maxChancePercent < startingChancePercent
               ? "[LuckyHorseshoeEffect] Max chance is less than starting chance! This will cap the chance "
                 "immediately."
               : "";
  }

 private:
  static constexpr std::string_view ChanceKey = "currentChancePercent";

  int ChancePercent(const DiceFaceInstance& instance) const override {
    // An instance without a stored chance begins at startingChancePercent. The limit is applied on
    // reading too, so a stored value above it has no effect.
    return Limited(instance.GetState(ChanceKey, startingChancePercent));
  }
  int NextChance(const DiceFaceInstance& instance) const {
    return Limited(ChancePercent(instance) + chanceIncreasePerLanding);
  }
  int Limited(int percent) const { return maxChancePercent > 0 ? std::min(percent, maxChancePercent) : percent; }
  std::string LimitMarker() const {
    // A limit of 100 goes unmentioned, as does 0, which means none.
    return maxChancePercent > 0 && maxChancePercent < 100 ? format(" (max {}%)", maxChancePercent) : "";
  }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1, Engine::AtLeast(0.1));
  int startingChancePercent = Bind(&startingChancePercent, "startingChancePercent", 10, Engine::Between(0, 100));
  int chanceIncreasePerLanding = Bind(&chanceIncreasePerLanding, "chanceIncreasePerLanding", 5, Engine::AtLeast(0));
  // 0: no limit.
  int maxChancePercent = Bind(&maxChancePercent, "maxChancePercent", 100, Engine::Between(0, 100));
};

template EffectPtr MakeEffect<LuckyHorseshoeEffect>();

}  // namespace DiceGame
