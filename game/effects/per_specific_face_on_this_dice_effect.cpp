/*
 * Counts the faces of one configured kind on the die that carries this face, and lets the count
 * set the multiplier. Without a target the count is zero, and FindFault reports the gap.
 */
#include "game/effects/multiplier_per_placed_face.h"

namespace DiceGame {

// A multiplier, and more for each target face on its die.
class PerSpecificFaceOnThisDiceEffect final : public MultiplierPerPlacedFaceEffect {
 public:
  PerSpecificFaceOnThisDiceEffect() : MultiplierPerPlacedFaceEffect("Dice Multi", OnThisDie, "on this dice", 1) {}

  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float multiplier) const override {
    const std::string gain = format("+{}x multi", Engine::Fixed(multiplier, 1));
    const int count = CountTargets(*result.faceInstance);
    return count > 0 ? format("{} from {}", gain, Counted(count, TargetTitle(*result.landedFace))) : gain;
  }
  // Rates the face as if no other target lay on its die: a count of 1 with includeSelf, else 0.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(5 * MultiplierFor(includeSelf)); }
  std::string FindFault() const override {
    return targetFace ? "" : "[PerSpecificFaceOnThisDiceEffect] Must specify targetFace!";
  }

 private:
  int CountTargets(const DiceFaceInstance& own) const override {
    if (!targetFace) return 0;
    // CountOnSameDice skips this face, so its own share is added apart. Two others and itself make
    // 3.
    return CountOnSameDice(own, IsOfKind(*targetFace)) + (includeSelf && own.FaceData().IsSameKind(*targetFace));
  }
  std::string LinkedTargets(const DiceFaceData*) const override { return LinkedFaceName(targetFace); }
  const std::string& TargetTitle(const DiceFaceData& own) const override {
    // Without a target CountTargets gives 0, and the message then never asks for this title.
    return targetFace ? targetFace->title : own.title;
  }

  // Both keys feed this one field. The inner Bind is evaluated first, and its result goes to the
  // outer one where other fields pass their default.
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
};

template EffectPtr MakeEffect<PerSpecificFaceOnThisDiceEffect>();

}  // namespace DiceGame
