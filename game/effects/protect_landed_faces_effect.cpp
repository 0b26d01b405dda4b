#include "game/effects/effect.h"

namespace DiceGame {

// Saves itself for this turn, and all faces that were selected with it for good.
class ProtectLandedFacesEffect final : public DiceFaceEffect {
 public:
  ProtectLandedFacesEffect() : DiceFaceEffect("Protect") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    instance.ClearBreakMark();
    std::vector<std::string> names;
    for (const FaceInstancePtr& face : OthersOf(instance, allResults)) {
      face->ClearBreakMark();
      if (face->IsProtected()) continue;
      face->MarkAsProtected();
      names.push_back(face->Title());
    }
    if (!names.empty())
      Notify(instance, NotificationType::Passive,
             EffectLogFormatter::FormatFaceInteractionSmart("Protected", names, 0));
  }
  // After all those who break faces.
  int GetProcessingPriority() const override { return -5; }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        "Protects all other selected faces from breaking and theft for good, and itself from breaking for this turn");
  }
  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }
};

template EffectPtr MakeEffect<ProtectLandedFacesEffect>();

}  // namespace DiceGame
