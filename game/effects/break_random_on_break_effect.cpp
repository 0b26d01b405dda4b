/*
 * Breaks one random face that has an on-break effect, and on request itself as well. The shared
 * base draws from the candidates that FindTargets returns and remembers what broke; the limit of 1
 * goes to its constructor. The texts read that record after the roll, and count possible targets
 * before it.
 */
#include "game/effects/shattering_effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Breaks a face that waits for just that, wherever it lies.
class BreakRandomOnBreakEffect final : public ShatteringEffect {
 public:
  BreakRandomOnBreakEffect() : ShatteringEffect("Break Random", 1) {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    // The base goes first, so that its choice is made before this face carries a breaking mark of
    // its own.
    ShatteringEffect::OnLanded(instance, result, allResults);
    // Doesn't depend on success: the face is marked even if there was no target.
    if (breakSelfAfterUse) instance.MarkToBreak();
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks 1 random {} face across all dice{}", Bold("on-break"),
                                   breakSelfAfterUse ? ", then breaks itself" : ""));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // While choosing, the record of an earlier roll says nothing about the coming one, so the line
    // shows the effect as ready.
    if (IsChoosing() || !HasTriggered(instance)) return " Ready to break on-break face";
    const Names names = Broken(instance);
    // One name is enough, as the limit is one face.
    return names.empty() ? " No on-break faces found" : " Broke: " + names[0];
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.faceInstance) return "";
    return CountFacesToBreak(*result.faceInstance, allResults) > 0 ? "Break Random On-Break" : "No targets found";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  // In the last roll.
  static bool HasTriggered(const DiceFaceInstance& instance) { return instance.ConsecutiveLands() > 0; }

  // Candidates come from all dice, not just from the faces that landed, so the roll isn't needed.
  std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance&, RollResults) const override {
    return OnBreakFacesAmong(FaceApplicationSystem::Instance().GetAllFaces());
  }

  bool breakSelfAfterUse = Bind(&breakSelfAfterUse, "breakSelfAfterUse", false);
};

template EffectPtr MakeEffect<BreakRandomOnBreakEffect>();

}  // namespace DiceGame
