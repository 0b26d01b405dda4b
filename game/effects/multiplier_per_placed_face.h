/*
 * Turns a count of faces placed on the dice into a multiplier: a base amount plus a rate for each
 * face. Derived classes supply the count and the names of the targets, and this class does the
 * sums and the texts. MultiplierFor serves both scoring and state text, so they agree for the same
 * count.
 */
#pragma once

#include "game/effects/placed_faces.h"

namespace DiceGame {

// Base of rules that pay a multiplier for each face of some kind that lies on the dice, landed or not.
class MultiplierPerPlacedFaceEffect : public EffectWithSelfValue {
 public:
  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? MultiplierFor(CountTargets(*result.faceInstance)) : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    const std::string base = baseMultiplier > 0 ? FormatMultiplier(baseMultiplier) + ", plus " : "";
    return BuildDescription(format("{}{} per {} {}", base, FormatMultiplier(Rate()), LinkedTargets(face), placeInRule));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    const int count = CountTargets(instance);
    const std::string& name = TargetTitle(instance.FaceData());
    // Worked out before the cases split, as the base amount is also shown when the count is 0.
    const std::string gain = format("+{}x", Engine::Trimmed(MultiplierFor(count), 2));
    if (count > 0) return format("{} {}{} {} - {}", count, name, count > 1 ? " faces" : "", place, gain);
    return baseMultiplier > 0 ? format("No {} faces - {} (base)", name, gain)
                              : format("No {} faces found {}", name, place);
  }

 protected:
  // The text behind place must outlive the effect, because only a view of it is kept; placeInRule
  // is copied into a string.
  MultiplierPerPlacedFaceEffect(std::string_view keyword, std::string_view placeInRule, std::string_view place,
                                float base)
      : EffectWithSelfValue(keyword),
        placeInRule(placeInRule),
        place(place),
        baseMultiplier(Bind(&baseMultiplier, "baseMultiplier", base, Engine::AtLeast(0))) {}

  // Must itself heed includeSelf, which nothing in this class reads.
  virtual int CountTargets(const DiceFaceInstance& own) const = 0;
  virtual std::string LinkedTargets(const DiceFaceData* own) const = 0;
  virtual const std::string& TargetTitle(const DiceFaceData& own) const = 0;

  // A base of 0.5 and three targets at 0.25 give 1.25; with no target the base alone is left.
  float MultiplierFor(int targets) const { return baseMultiplier + Rate() * static_cast<float>(targets); }
  // The face itself, where it is of the wanted kind.
  bool includeSelf = Bind(&includeSelf, "includeSelf", true);

 private:
  float Rate() const { return std::max(multiplierPerTargetFace, minMultiplierPerTargetFace); }

  std::string placeInRule;
  std::string_view place;
  // Paid also without any target.
  float baseMultiplier;
  float multiplierPerTargetFace =
      Bind(&multiplierPerTargetFace, "multiplierPerTargetFace", 0.25f, Engine::AtLeast(0.1));
  float minMultiplierPerTargetFace =
      Bind(&minMultiplierPerTargetFace, "minMultiplierPerTargetFace", 0.1f, Engine::AtLeast(0.1));
};

}  // namespace DiceGame
