/*
 * Gives the use-counting base a fixed target: the face reports upgradeToFace once IsReady accepts
 * its current uses, and null before that.
 */
#include "game/effects/evolves_after_uses.h"

namespace DiceGame {

// Becomes a certain face.
class UpgradeAfterUsesEffect final : public EvolvesAfterUsesEffect {
 public:
  UpgradeAfterUsesEffect() : EvolvesAfterUsesEffect("Upgrade") {}

  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    // A target that is not set gives null here as well, so a ready face then reports no change.
    return IsReady(instance.CurrentUses()) ? upgradeToFace : nullptr;
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildAfterSelectedTimesDescription(Becomes(LinkedFaceName(upgradeToFace)), maxUses);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }
  std::string FindFault() const override {
    return upgradeToFace ? "" : "[UpgradeAfterUsesEffect] Upgrade target face is not set!";
  }

 private:
  // Reads the title only if a target is set.
  std::string Goal() const override { return upgradeToFace ? upgradeToFace->title : "nothing"; }

  const DiceFaceData* upgradeToFace = Bind(&upgradeToFace, "upgradeToFace");
};

template EffectPtr MakeEffect<UpgradeAfterUsesEffect>();

}  // namespace DiceGame
