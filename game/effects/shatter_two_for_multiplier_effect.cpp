/*
 * Grants a fixed multiplier and breaks up to two of the other selected faces. ShatteringEffect
 * draws two at random if FindTargets offers more, and stores their titles for the state line. The
 * multiplier comes from the landed face alone, so it is paid in full even if fewer than two faces
 * break.
 */
#include "game/effects/shattering_effect.h"

namespace DiceGame {

// A multiplier, for the price of two other selected faces.
class ShatterTwoForMultiplierEffect final : public ShatteringEffect {
 public:
  ShatterTwoForMultiplierEffect() : ShatteringEffect("Shatter", 2) {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.landedFace ? multiplierBonus : 0;
  }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Breaks {}, grants {}", Bold("2 other selected faces"), FormatMultiplier(multiplierBonus)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const size_t count = BrokenThisTurn(instance).size();
    return count > 0 ? format("Broke {} face(s) | +{}x", count, Short(multiplierBonus))
                     : format("Ready: Breaks 2 faces, grants +{}x", Short(multiplierBonus));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int,
                                     float multiplier) const override {
    // Asks for the number that would break, capped at two, so this must run before the roll has
    // been scored. The result must hold a face instance.
    const int count = CountFacesToBreak(*result.faceInstance, allResults);
    return format("Shatter: {} broke, +{}x multi", count > 0 ? Counted(count, "face") : "nothing",
                  Engine::Fixed(multiplier, 1));
  }
  // Half a multiplier, the default, rates as 5.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(multiplierBonus * 10); }

 private:
  // Those that break already are no price.
  std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance& own, RollResults allResults) const override {
    std::vector<FaceInstancePtr> faces = OthersOf(own, allResults);
    // Without this, a face that is already marked could use up one of the two places, and one
    // fewer would be lost.
    std::erase_if(faces, [](const FaceInstancePtr& face) { return face->IsBreaking(); });
    return faces;
  }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 0.5f, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<ShatterTwoForMultiplierEffect>();

}  // namespace DiceGame
