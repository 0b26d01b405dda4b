#include "game/effects/multiplier_per_placed_face.h"

namespace DiceGame {

// A multiplier for each target face on any die; without targets for each face of its own kind.
class PerSpecificFaceAcrossAllDiceEffect final : public MultiplierPerPlacedFaceEffect {
 public:
  PerSpecificFaceAcrossAllDiceEffect()
      : MultiplierPerPlacedFaceEffect("All Dice Multi", Bold(AcrossAllDice), AcrossAllDice, 0) {}

  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float multiplier) const override {
    const DiceFaceInstance& own = *result.faceInstance;
    const std::string gain = format("+{}x multi", Engine::Fixed(multiplier, 2));
    const int count = CountTargets(own);
    return count > 0 ? format("{} from {} {}", gain, Counted(count, TargetTitle(own.FaceData())), AcrossAllDice) : gain;
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(7 * MultiplierFor(1 + includeSelf)); }

 private:
  int CountTargets(const DiceFaceInstance& own) const override {
    const auto isTarget = [&](const DiceFaceData& face) {
      return targetFaces.empty() ? face.IsSameKind(own.FaceData()) : Contains(targetFaces, face);
    };
    return CountPlaced(own, isTarget) + (includeSelf && isTarget(own.FaceData()));
  }
  std::string LinkedTargets(const DiceFaceData* own) const override {
    if (!targetFaces.empty()) return AnyOf(targetFaces);
    return (includeSelf ? "" : "other ") + NameOr(own, "copy");
  }
  const std::string& TargetTitle(const DiceFaceData& own) const override {
    return targetFaces.empty() ? own.title : targetFaces[0]->title;
  }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces", Bind(&targetFaces, "targetFaceID"));
};

template EffectPtr MakeEffect<PerSpecificFaceAcrossAllDiceEffect>();

}  // namespace DiceGame
