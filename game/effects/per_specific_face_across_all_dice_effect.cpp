#include "game/effects/multiplier_per_placed_face.h"

namespace DiceGame {

// A multiplier for each target face on any die; without targets for each face of its own kind.
class PerSpecificFaceAcrossAllDiceEffect final : public MultiplierPerPlacedFaceEffect {
 public:
  PerSpecificFaceAcrossAllDiceEffect() : MultiplierPerPlacedFaceEffect("All Dice Multi", AcrossAllDice, 0) {}

  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(7 * MultiplierFor(1 + includeSelf)); }

 private:
  int CountTargets(const DiceFaceInstance& own) const override {
    const auto isTarget = [&](const DiceFaceData& face) {
      return targetFaces.empty() ? face.IsSameKind(own.FaceData()) : Contains(targetFaces, face);
    };
    return CountPlaced(own, isTarget) + (includeSelf && isTarget(own.FaceData()));
  }
  std::string TargetNames(const DiceFaceData* own) const override {
    if (!targetFaces.empty()) return AnyOf(targetFaces);
    return (includeSelf ? "" : "other ") + NameOr(own, "copy");
  }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
};

template EffectPtr MakeEffect<PerSpecificFaceAcrossAllDiceEffect>();

}  // namespace DiceGame
