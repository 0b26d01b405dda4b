/*
 * Grants a fixed multiplier and breaks the faces on the other sides of its own die, with its own
 * face included if breakSelf is set. FindTargets picks them, while ShatteringEffect filters them,
 * marks them and remembers their titles for the state line. The multiplier doesn't depend on how
 * many break.
 */
#include "game/effects/shattering_effect.h"

namespace DiceGame {

// A multiplier, for the price of all other faces of its die.
class ShatterAllFacesOnDiceEffect final : public ShatteringEffect {
 public:
  ShatterAllFacesOnDiceEffect() : ShatteringEffect("Shatter All") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.landedFace ? multiplierBonus : 0;
  }
  // Differs from the 10 of the base, which sets it apart from the other shattering rules in the
  // processing order.
  int GetProcessingPriority() const override { return 15; }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks {} on this dice{}. Grants {}", Bold(Targets()),
                                   breakSelf ? " (including itself)" : "", FormatMultiplier(multiplierBonus)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = static_cast<int>(BrokenThisTurn(instance).size());
    return count > 0 ? format(" Shattered {} - +{}x", Counted(count, "face"), Short(multiplierBonus))
                     : format(" Breaks {} on this dice - +{}x", Targets(), Short(multiplierBonus));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int,
                                     float multiplier) const override {
    // Counted anew from the targets, as the base allows until the roll has been scored. It needs a
    // result with a face instance.
    const int count = CountFacesToBreak(*result.faceInstance, allResults);
    return format("Shatter All: {}+{}x multi", count > 0 ? format("Broke {}, ", Counted(count, "face")) : "",
                  Engine::Fixed(multiplier, 1));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(multiplierBonus * 7.5f); }

 private:
  std::string_view Targets() const { return breakSelf ? "all faces" : "all other faces"; }
  // The roll doesn't matter here, because the targets lie on the own die whether selected or not.
  std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance& own, RollResults) const override {
    std::vector<FaceInstancePtr> faces;
    // Sides without a face give null and are skipped. The own face is told apart by its address,
    // so another copy of the same face on this die still breaks.
    for (const FaceInstancePtr& face : own.ParentDice()->GetAllFaceInstances())
      if (face && (breakSelf || face.get() != &own)) faces.push_back(face);
    return faces;
  }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1, Engine::AtLeast(0));
  bool breakSelf = Bind(&breakSelf, "breakSelf", false);
};

template EffectPtr MakeEffect<ShatterAllFacesOnDiceEffect>();

}  // namespace DiceGame
