/*
 * Builds a multiplier from faces that lie on any die, whether they landed or not. Two configured
 * lists are joined into one list of targets, and where that is empty the face's own kind takes its
 * place in the count, the description and the message alike.
 */
#include "game/effects/multiplier_per_placed_face.h"
#include "game/effects/target_faces.h"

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
  // Rates the face as if one other target were placed, or two targets in all with includeSelf.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(7 * MultiplierFor(1 + includeSelf)); }

 private:
  FaceList Targets() const { return Together(targetFaces, moreTargetFaces); }
  int CountTargets(const DiceFaceInstance& own) const override {
    // The joined list is captured once, so it isn't put together again for each face that is
    // looked at.
    const auto isTarget = [&own, targets = Targets()](const DiceFaceData& face) {
      return targets.empty() ? face.IsSameKind(own.FaceData()) : Contains(targets, face);
    };
    // CountPlaced leaves the face itself out, so it is added here, and only if it is a target.
    // With two others placed and includeSelf set, a target face counts 3, any other face 2.
    return CountPlaced(own, isTarget) + (includeSelf && isTarget(own.FaceData()));
  }
  std::string LinkedTargets(const DiceFaceData* own) const override {
    if (const FaceList targets = Targets(); !targets.empty()) return AnyOf(targets);
    return (includeSelf ? "" : "other ") + NameOr(own, "copy");
  }
  const std::string& TargetTitle(const DiceFaceData& own) const override {
    const FaceList targets = Targets();
    // The first target lends its title to all of them. The reference leads into the face data, not
    // into the local list, so it outlives this call.
    return targets.empty() ? own.title : targets[0]->title;
  }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
  FaceList moreTargetFaces = Bind(&moreTargetFaces, "targetFaceID");
};

template EffectPtr MakeEffect<PerSpecificFaceAcrossAllDiceEffect>();

}  // namespace DiceGame
