#include "engine/base/random.h"
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Breaks a face that waits for just that.
class BreakRandomOnBreakEffect final : public EffectWithSelfValue {
 public:
  BreakRandomOnBreakEffect() : EffectWithSelfValue("Break Random") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    std::vector<FaceInstancePtr> faces = FaceApplicationSystem::Instance().GetAllFaces();
    std::erase_if(faces, [&](const FaceInstancePtr& face) {
      return face.get() == &instance || face->IsProtected() || !face->Effect() || !face->Effect()->IsOnBreakEffect();
    });
    if (faces.empty()) {
      Notify(instance, NotificationType::Breaking, "No on-break faces to break");
    } else {
      DiceFaceInstance& broken = *faces[Engine::RulesRandom().Range(0, static_cast<int>(faces.size()))];
      broken.MarkToBreak();
      Notify(instance, NotificationType::Breaking, "Broke " + broken.Title());
    }
    if (breakSelfAfterUse) instance.MarkToBreak();
  }
  int GetProcessingPriority() const override { return 10; }

  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks 1 random {} face across all dice{}", Bold("on-break"),
                                   breakSelfAfterUse ? ", then breaks itself" : ""));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  bool breakSelfAfterUse = Bind(&breakSelfAfterUse, "breakSelfAfterUse", false);
};

template EffectPtr MakeEffect<BreakRandomOnBreakEffect>();

}  // namespace DiceGame
