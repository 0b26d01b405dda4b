/*
 * Marks the faces of a chosen kind for breaking when it lands, and turns into another face if it
 * is itself about to break. OnLanded does the marking and stores the count on the face instance,
 * since the effect's methods are const and keep no state of their own. GetTransformation looks at
 * the breaking mark rather than at that count, so a protected face can break others and still not
 * evolve.
 */
#include "game/effects/breaking_faces.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Breaks all faces of one kind, and grows up on them.
class BreakAndEvolveEffect final : public EffectWithSelfValue {
 public:
  BreakAndEvolveEffect() : EffectWithSelfValue("Break & Evolve") {}

  // Clears last turn's count, which would otherwise still be reported if the face doesn't land
  // this turn.
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(BrokenKey, 0); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (!targetFaceType) return;
    int broken = 0;
    for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
      // The own face is judged by breakSelf alone, even if it is of the target kind. With
      // breakSelf off, three other targets and this face of the same kind, three are marked.
      const bool isTarget = face.get() == &instance ? breakSelf : face->FaceData().IsSameKind(*targetFaceType);
      // Safe faces are neither marked nor counted, the own face included.
      if (!isTarget || IsSafe(*face, allResults)) continue;
      face->MarkToBreak();
      ++broken;
    }
    instance.SetState(BrokenKey, broken);
    // Must come after the loop, which may have just set the breaking mark that GetTransformation
    // reads. A missing evolution face gives null and no message.
    if (const DiceFaceData* next = GetTransformation(instance))
      Notify(instance, NotificationType::Evolution, instance.Title(), "Evolves to " + next->title);
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.IsBreaking() ? evolutionFace : nullptr;
  }
  // Ahead of the effects that wait at AfterAllBreaks (-10), so they find these faces already
  // marked.
  int GetProcessingPriority() const override { return 10; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks all {} faces{}, then becomes {}", LinkedFaceName(targetFaceType),
                                   breakSelf ? " (including itself)" : "", LinkedFaceName(evolutionFace)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!targetFaceType || !evolutionFace) return "";
    const std::string target = targetFaceType->title + " face";
    // While the player is still choosing, the stored count is left out and the line says what
    // would happen.
    const int broken = IsChoosing() ? 0 : instance.GetState(BrokenKey, 0);
    return (broken > 0 ? "Broke " + Counted(broken, target) : format("Ready to break all {}s", target)) +
           (WouldBeSafe(instance) ? ", but is protected and can't evolve" : ", will evolve to " + evolutionFace->title);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // A quarter of the evolved face's power, but at least 3: a power of 20 counts as 5, one of 8
    // as 3 rather than 2.
    return evolutionFace ? std::max(3, evolutionFace->CalculateTotalFacePower() / 4) : 0;
  }
  std::string FindFault() const override {
    if (!targetFaceType) return "[BreakAndEvolveEffect] Target face type not configured!";
    return evolutionFace ? "" : "[BreakAndEvolveEffect] Evolution face not configured!";
  }

 private:
  static constexpr std::string_view BrokenKey = "brokenCount";

  const DiceFaceData* targetFaceType = Bind(&targetFaceType, "targetFaceType");
  const DiceFaceData* evolutionFace = Bind(&evolutionFace, "evolutionFace");
  // Without it, the face evolves only when another one breaks it.
  bool breakSelf = Bind(&breakSelf, "breakSelf", true);
};

template EffectPtr MakeEffect<BreakAndEvolveEffect>();

}  // namespace DiceGame
