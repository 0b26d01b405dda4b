#include "game/effects/shattering_effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Breaks a face that waits for just that, wherever it lies.
class BreakRandomOnBreakEffect final : public ShatteringEffect {
 public:
  BreakRandomOnBreakEffect() : ShatteringEffect("Break Random", 1) {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    ShatteringEffect::OnLanded(instance, result, allResults);
    if (breakSelfAfterUse) instance.MarkToBreak();
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks 1 random {} face across all dice{}", Bold("on-break"),
                                   breakSelfAfterUse ? ", then breaks itself" : ""));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance&, RollResults) const override {
    return OnBreakFacesAmong(FaceApplicationSystem::Instance().GetAllFaces());
  }

  bool breakSelfAfterUse = Bind(&breakSelfAfterUse, "breakSelfAfterUse", false);
};

template EffectPtr MakeEffect<BreakRandomOnBreakEffect>();

}  // namespace DiceGame
