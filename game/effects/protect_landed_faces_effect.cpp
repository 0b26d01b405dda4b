#include "game/effects/effect.h"

namespace DiceGame {

// Saves all faces that were selected with it for good, and itself for this turn.
class ProtectLandedFacesEffect final : public DiceFaceEffect {
 public:
  ProtectLandedFacesEffect() : DiceFaceEffect("Protect") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<std::string> names;
    const auto protect = [&names](DiceFaceInstance& face) {
      face.ClearBreakMark();
      if (face.IsProtected()) return;
      face.MarkAsProtected();
      names.push_back(face.Title());
    };
    protect(instance);
    for (const FaceInstancePtr& face : OthersOf(instance, allResults)) protect(*face);
    if (!names.empty())
      Notify(instance, NotificationType::Passive,
             EffectLogFormatter::FormatFaceInteractionSmart("Protected", names, 0));
  }
  // Whoever protects others doesn't keep what another of its kind gave it.
  void OnTurnEnd(DiceFaceInstance& instance) const override { instance.ClearProtection(); }
  bool SavesLandedFaces() const override { return true; }
  // After all those who break faces.
  int GetProcessingPriority() const override { return -5; }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription("Other selected faces can never break again, and this one is safe this turn");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    return "🛡️ Ready to protect other faces";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }
};

template EffectPtr MakeEffect<ProtectLandedFacesEffect>();

}  // namespace DiceGame
