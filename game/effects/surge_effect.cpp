/*
 * Grants a multiplier in proportion to the turns in a row in which the face was selected, up to a
 * limit. The streak is kept by the face instance and just read here. Score, state line and rating
 * all go through After, so they share the same cap.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier that grows with each turn in a row in which it is selected.
class SurgeEffect final : public EffectWithSelfValue {
 public:
  SurgeEffect() : EffectWithSelfValue("Surge") {}

  // While a roll is scored, the streak counts the turns before it.
  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    // The first selection after a break thus gives 0, and the second gives one step.
    return result.faceInstance ? After(result.faceInstance->ConsecutiveLands()) : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} per consecutive turn selected (max {})",
                                   Bold(format("+{}x", Short(multiplierPerStreak))),
                                   Bold(format("+{}x", Short(maxMultiplier)))));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    int streak = instance.ConsecutiveLands();
    // The streak that reaches the limit, rounded up to whole turns: 1 / 0.2 gives 5, and steps of
    // 0.3 would need 4. The lower bound on the step keeps the divisor above zero.
    int longest = static_cast<int>(std::ceil(maxMultiplier / multiplierPerStreak));
    if (streak == 0)
      return format(" Ready to surge (max +{}x multi at {} streak)", Engine::Fixed(maxMultiplier, 1), longest);
    std::string now = Engine::Fixed(After(streak), 1);
    // Comparing floats works here, as After returns the limit itself once it is reached.
    if (After(streak) >= maxMultiplier) return format(" MAX SURGE! Streak: {}, +{}x multi", streak, now);
    return format(" Surging! Streak: {}/{}, +{}x multi", streak, longest, now);
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float multiplier) const override {
    std::string gain = format("Surge: +{}x multi", Engine::Fixed(multiplier, 1));
    return result.faceInstance ? format("{} ({} streak)", gain, result.faceInstance->ConsecutiveLands()) : gain;
  }
  // Rated as if the streak stood at 2: 0.4 times 5 gives 2.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(5 * After(2)); }

 private:
  // With the defaults, a streak of 3 gives 0.6, while 7 would give 1.4 and is held at 1.
  float After(int streak) const { return std::min(multiplierPerStreak * static_cast<float>(streak), maxMultiplier); }

  float multiplierPerStreak = Bind(&multiplierPerStreak, "multiplierPerStreak", 0.2f, Engine::AtLeast(0.1));
  float maxMultiplier = Bind(&maxMultiplier, "maxMultiplier", 1, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<SurgeEffect>();

}  // namespace DiceGame
