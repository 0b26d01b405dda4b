#include "game/effects/placed_faces.h"

namespace DiceGame {

// Breaks all faces of one kind, and grows up on them.
class BreakAndEvolveEffect final : public EffectWithSelfValue {
 public:
  BreakAndEvolveEffect() : EffectWithSelfValue("Break & Evolve") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    if (!targetFaceType) return;
    for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
      const bool isTarget = face.get() == &instance ? breakSelf : face->FaceData().IsSameKind(*targetFaceType);
      if (isTarget && !face->IsProtected()) face->MarkToBreak();
    }
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.IsBreaking() ? evolutionFace : nullptr;
  }
  int GetProcessingPriority() const override { return 10; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks all {} faces{} becomes {}", LinkedFaceName(targetFaceType),
                                   breakSelf ? " and" : ". When something breaks it, it",
                                   LinkedFaceName(evolutionFace)));
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return evolutionFace ? std::max(3, evolutionFace->CalculateTotalFacePower() / 4) : 0;
  }
  std::string FindFault() const override {
    if (!targetFaceType) return "[BreakAndEvolveEffect] Target face type not configured!";
    return evolutionFace ? "" : "[BreakAndEvolveEffect] Evolution face not configured!";
  }

 private:
  const DiceFaceData* targetFaceType = Bind(&targetFaceType, "targetFaceType");
  const DiceFaceData* evolutionFace = Bind(&evolutionFace, "evolutionFace");
  // Without it, the face evolves only when another one breaks it.
  bool breakSelf = Bind(&breakSelf, "breakSelf", true);
};

template EffectPtr MakeEffect<BreakAndEvolveEffect>();

}  // namespace DiceGame
