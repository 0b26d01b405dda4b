#include "game/effects/effect.h"
#include "game/run/rotation_tracker.h"

namespace DiceGame {

// A multiplier for a roll in which no die was turned.
class MultiplierIfNoRotationsEffect final : public DiceFaceEffect {
 public:
  MultiplierIfNoRotationsEffect() : DiceFaceEffect("Steady Hand") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return 0;
    if (auto* tracker = RotationTracker::Instance()) return tracker->GetTotalRotationCount() == 0 ? Bonus() : 0;
    Engine::Log::Warning("[MultiplierIfNoRotations] RotationTracker instance not found! Cannot check rotation status.");
    return 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(Bonus()) + " if you don't rotate any dice");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    auto* tracker = RotationTracker::Instance();
    if (!tracker) return Promise();
    int rotations = tracker->GetTotalRotationCount();
    return rotations == 0 ? format("[ACTIVE] No rotations - +{}x!", Short(Bonus()))
                          : format("[INACTIVE] {} dice rotated - no bonus", rotations);
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float multiplier) const override {
    return multiplier > 0 ? format("No Rotations! +{}x", Short(multiplier)) : Promise();
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    auto* tracker = RotationTracker::Instance();
    if (!result.landedFace || !tracker) return "";
    if (int rotations = tracker->GetTotalRotationCount()) return format("Rotated {} dice (no bonus)", rotations);
    return result.multiplier > 0 ? format("+{}x (no rotations!)", Short(result.multiplier)) : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(Bonus() * 0.4f * 7.5f); }

 private:
  float Bonus() const { return std::max(multiplierBonus, minMultiplierBonus); }
  std::string Promise() const { return format("No Rotation Bonus: +{}x if you don't rotate", Short(Bonus())); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1.5f, Engine::AtLeast(0.5));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.5f, Engine::AtLeast(0.5));
};

template EffectPtr MakeEffect<MultiplierIfNoRotationsEffect>();

}  // namespace DiceGame
