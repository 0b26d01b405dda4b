/*
 * Grants one fixed multiplier if any other selected face is among the wanted ones. These come from
 * two bound lists that Targets joins, and the scoring, the description and the check for a missing
 * setup all use the joined list.
 */
#include "game/effects/target_faces.h"

namespace DiceGame {

// A multiplier when any of its partners is selected too.
class MultiplierWhenLandedWithEffect final : public DiceFaceEffect {
 public:
  MultiplierWhenLandedWithEffect() : DiceFaceEffect("Multi Combo") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults allResults) const override {
    // The joined list is built once and kept in the lambda, so it is not put together again for
    // each face that is compared.
    const auto isTarget = [targets = Targets()](const DiceFaceData& other) { return Contains(targets, other); };
    // Only asks whether there is a partner: one or three of them give the same 0.4 by default.
    return result.landedFace && CountOthers(result, allResults, isTarget) > 0 ? MultiplierBonus() : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(MultiplierBonus()) + " with " + AnyOf(Targets()));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float multiplier) const override {
    return format("+{}x multi (combo triggered)", Engine::Fixed(multiplier, 1));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    return result.multiplier > 0 ? format("+{}x (combo active)", Short(result.multiplier)) : "No combo";
  }
  // The default gives 0.4 * 0.5 * 5 = 1 before rounding.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(MultiplierBonus() * 0.5f * 5); }
  std::string FindFault() const override {
    return Targets().empty() ? "[MultiplierWhenLandedWith] Must specify at least one target face!" : "";
  }

 private:
  FaceList Targets() const { return Together(targetFaces, moreTargetFaces); }
  float MultiplierBonus() const { return std::max(multiplierBonus, minMultiplierBonus); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 0.4f, Engine::AtLeast(0.1));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.1f, Engine::AtLeast(0.1));
  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
  // Either list may stay empty as long as the other names a face; FindFault objects only when both
  // are empty.
  FaceList moreTargetFaces = Bind(&moreTargetFaces, "targetFaceIDs");
};

template EffectPtr MakeEffect<MultiplierWhenLandedWithEffect>();

}  // namespace DiceGame
