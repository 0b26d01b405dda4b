#include "game/effects/multiplier_per_placed_face.h"

namespace DiceGame {

// A multiplier, and more for each target face on its die.
class PerSpecificFaceOnThisDiceEffect final : public MultiplierPerPlacedFaceEffect {
 public:
  PerSpecificFaceOnThisDiceEffect() : MultiplierPerPlacedFaceEffect("Dice Multi", OnThisDie, 1) {}

  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(5 * MultiplierFor(includeSelf)); }
  std::string FindFault() const override {
    return targetFace ? "" : "[PerSpecificFaceOnThisDiceEffect] Must specify targetFace!";
  }

 private:
  int CountTargets(const DiceFaceInstance& own) const override {
    if (!targetFace) return 0;
    return CountOnSameDice(own, IsOfKind(*targetFace)) + (includeSelf && own.FaceData().IsSameKind(*targetFace));
  }
  std::string TargetNames(const DiceFaceData*) const override { return LinkedFaceName(targetFace); }

  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace");
};

template EffectPtr MakeEffect<PerSpecificFaceOnThisDiceEffect>();

}  // namespace DiceGame
