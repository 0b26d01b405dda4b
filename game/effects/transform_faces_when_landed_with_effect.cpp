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
             format("Will transform {} to {}", Counted(others, "face"), resultFace->title));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription("Transforms all faces that were also selected into " + LinkedFaceName(resultFace));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "Ready to transform"; }
  int GetPowerBonus(const DiceFaceData&) const override { return resultFace ? resultFace->coinValue - 2 : -1; }
  std::string FindFault() const override { return resultFace ? "" : "[TransformFaces] Must specify resultFace!"; }

 private:
  // An earlier face of this turn may have moved the selected one, or taken it away.
  bool Transform(const DiceRollResult& result) const {
    const FaceInstancePtr& face = result.faceInstance;
    if (face && (face->IsBreaking() || face->FaceData().IsSameKind(*resultFace))) return false;
    DiceInstanceData* die = face ? face->ParentDice() : result.dice.Get();
    const int side = face ? face->SideIndex() : result.sideIndex;
    return die && die->GetFaceInstanceOnSideIndex(side) == face && ReplaceFace(*die, side, *resultFace);
  }

  const DiceFaceData* resultFace = Bind(&resultFace, "resultFace", Bind(&resultFace, "resultFaceID"));
};

template EffectPtr MakeEffect<TransformFacesWhenLandedWithEffect>();

}  // namespace DiceGame
