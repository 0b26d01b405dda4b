#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Lets all faces that evolve after some uses do so at once.
class EvolveAllFacesEffect final : public EffectWithSelfValue {
 public:
  EvolveAllFacesEffect() : EffectWithSelfValue("Mass Evolve") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    const std::vector<FaceInstancePtr> faces = FindEvolving();
    for (const FaceInstancePtr& face : faces) face->SetUses(face->MaxUses());
    if (breakSelfAfterUse) instance.MarkToBreak();
    Notify(instance, NotificationType::Evolution,
           faces.empty() ? EffectLogFormatter::FormatNoTargets("evolve")
                         : "Evolves " + Counted(static_cast<int>(faces.size()), "face"));
  }
  // Before the faces themselves have their turn.
  int GetProcessingPriority() const override { return 5; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Evolves ALL evolve faces across all dice to their next form{}",
                                   breakSelfAfterUse ? ", then breaks itself" : " (reusable)"));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? "Evolves " + Counted(static_cast<int>(FindEvolving().size()), "face") : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 20; }

 private:
  // Only faces that evolve count their uses.
  static std::vector<FaceInstancePtr> FindEvolving() {
    std::vector<FaceInstancePtr> faces = FaceApplicationSystem::Instance().GetAllFaces();
    std::erase_if(faces, [](const FaceInstancePtr& face) { return face->CurrentUses() >= face->MaxUses(); });
    return faces;
  }

  bool breakSelfAfterUse = Bind(&breakSelfAfterUse, "breakSelfAfterUse", false);
};

template EffectPtr MakeEffect<EvolveAllFacesEffect>();

}  // namespace DiceGame
