#include "game/effects/effect.h"
#include "game/effects/replace_face.h"

namespace DiceGame {

// Turns all selected sides into one kind of face, its own and empty ones included.
class TransformFacesWhenLandedWithEffect final : public DiceFaceEffect {
 public:
  TransformFacesWhenLandedWithEffect() : DiceFaceEffect("Transform") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& own, RollResults allResults) const override {
    if (!resultFace) return;
    int others = 0;
    for (const DiceRollResult& result : allResults)
      if (Transform(result) && !IsSameInstance(result, own)) ++others;
    if (others > 0)
      Notify(instance, NotificationType::Evolution,
             format("Will transform {} to {}", Counted(others, "other side"), resultFace->title));
  }
  // After those who break faces, and before any that would grow, give or move in vain.
  int GetProcessingPriority() const override { return 1; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Turns all selected sides into {}, its own and empty ones, too", LinkedFaceName(resultFace)));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "Ready to transform"; }
  int GetPowerBonus(const DiceFaceData&) const override { return resultFace ? resultFace->coinValue - 2 : -1; }
  std::string FindFault() const override { return resultFace ? "" : "[TransformFaces] Must specify resultFace!"; }

 private:
  // It breaks at the end of this turn, or turns into another face: the player has been told.
  static bool IsFateDecided(const DiceFaceInstance& face) {
    const DiceFaceEffect* effect = face.Effect();
    return face.IsBreaking() || (effect && (effect->ShouldDestroy(face) || effect->GetTransformation(face)));
  }
  bool Transform(const DiceRollResult& result) const {
    const FaceInstancePtr& face = result.faceInstance;
    if (face && (IsFateDecided(*face) || face->FaceData().IsSameKind(*resultFace))) return false;
    // A face that can't be used now counts as an empty side, and stays.
    return result.dice && result.dice->GetFaceInstanceOnSideIndex(result.sideIndex) == face &&
           ReplaceFace(*result.dice, result.sideIndex, *resultFace);
  }

  const DiceFaceData* resultFace = Bind(&resultFace, "resultFace", Bind(&resultFace, "resultFaceID"));
};

template EffectPtr MakeEffect<TransformFacesWhenLandedWithEffect>();

}  // namespace DiceGame
