/*
 * Grants a multiplier only if the turn's rotation count is zero. Scoring and breakdown take the
 * plain count from the tracker, while the state text asks for the count as it would be with this
 * face handed in.
 */
#include "game/effects/natural_landing.h"

namespace DiceGame {

// A multiplier for a roll in which no die was turned.
class MultiplierIfNoRotationsEffect final : public DiceFaceEffect {
 public:
  MultiplierIfNoRotationsEffect() : DiceFaceEffect("Steady Hand") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return 0;
    return Rotations() == 0 ? Bonus() : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(Bonus()) + " if you don't rotate any dice");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // While the player chooses, this can be 0 although Rotations() is not: if the only turned die
    // is this face's own and it came to rest on this face, picking the face undoes the turn.
    if (CountRotationsWith(instance) == 0) return format("[ACTIVE] No rotations - +{}x!", Short(Bonus()));
    // When nothing is turned yet but the count with this face is above 0, it is this die that
    // would have to turn.
    return Rotations() > 0 ? format("[INACTIVE] {} dice rotated - no bonus", Rotations())
                           : "[INACTIVE] This die would rotate - no bonus";
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float multiplier) const override {
    return format("No Rotations! +{}x", Short(multiplier));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    if (int rotations = Rotations()) return format("Rotated {} dice (no bonus)", rotations);
    return result.multiplier > 0 ? format("+{}x (no rotations!)", Short(result.multiplier)) : "";
  }
  // The default of 1.5 gives 1.5 * 0.4 * 7.5 = 4.5 before rounding.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(Bonus() * 0.4f * 7.5f); }

 private:
  static int Rotations() { return RotationTracker::Instance().GetTotalRotationCount(); }
  float Bonus() const { return std::max(multiplierBonus, minMultiplierBonus); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1.5f, Engine::AtLeast(0.5));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.5f, Engine::AtLeast(0.5));
};

template EffectPtr MakeEffect<MultiplierIfNoRotationsEffect>();

}  // namespace DiceGame
