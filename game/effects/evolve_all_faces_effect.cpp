/*
 * Fills the use counters of faces that are still below their maximum when this face lands. The
 * number of faces filled is kept in the instance's state, which OnTurnStart sets back to a marker.
 * That lets the state text tell apart a face that is waiting, one that had an effect and one that
 * found nothing to do.
 */
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Lets all faces that evolve after some uses do so at once.
class EvolveAllFacesEffect final : public EffectWithSelfValue {
 public:
  EvolveAllFacesEffect() : EffectWithSelfValue("Mass Evolve") {}

  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CountKey, NotTriggered); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    int count = 0;
    // Only faces that evolve count their uses.
    for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces())
      if (face->CurrentUses() < face->MaxUses()) {
        // Only the counter moves here; no face is replaced in this loop. A face at 1 of 3 uses
        // jumps to 3, while one already at 3 is neither touched nor counted.
        face->SetUses(face->MaxUses());
        ++count;
      }
    // Stored even when it is 0, because 0 means that it landed and found nothing.
    instance.SetState(CountKey, count);
    if (breakSelfAfterUse) instance.MarkToBreak();
  }
  // Before the faces themselves have their turn.
  int GetProcessingPriority() const override { return 5; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Faces that evolve after some selections do so now, on all dice{}",
                                   breakSelfAfterUse ? ", then breaks itself" : " (reusable)"));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? "Evolves what it can" : "";
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // During a choice the stored count is passed over, so the text reads as ready.
    const int count = IsChoosing() ? NotTriggered : instance.GetState(CountKey, NotTriggered);
    if (count == NotTriggered) return "Ready to evolve faces";
    return count > 0 ? format("Mass evolved {} face(s)!", count) : "Triggered, but no evolve faces found";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 20; }

 private:
  // How many faces it evolved in the last turn.
  static constexpr std::string_view CountKey = "evolvedCount";
  // Must stay outside the range of real counts, which begins at 0.
  static constexpr int NotTriggered = -1;

  bool breakSelfAfterUse = Bind(&breakSelfAfterUse, "breakSelfAfterUse", false);
};

template EffectPtr MakeEffect<EvolveAllFacesEffect>();

}  // namespace DiceGame
