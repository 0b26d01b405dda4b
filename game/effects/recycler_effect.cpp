/*
 * Raises its own coin value for good at the end of a turn in which faces broke. OnTurnEnd counts
 * the breaks and calls Grow once, however many there were, then notes breaks, gain and paying
 * turns on the instance. The state text is built from these notes, and OnTurnStart resets the gain
 * so that it no longer speaks of the turn before.
 */
#include "game/effects/breaking_faces.h"
#include "game/effects/choosing.h"
#include "game/effects/growing_effect.h"

namespace DiceGame {

// Grows once for every turn in which faces break.
class RecyclerEffect final : public GrowingEffect {
 public:
  RecyclerEffect() : GrowingEffect("Recycler", "valuePerBreak", 2) {}

  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(GainKey, 0); }
  void OnTurnEnd(DiceFaceInstance& instance) const override {
    const int breaks = CountBreaking(instance, excludeSelf);
    if (breaks == 0) return;
    const int gained = Grow(instance, breaks == 1 ? "face broke" : format("{} broke", breaks));
    // When Grow yields nothing, nothing is noted, so the turn isn't counted as a paying one.
    if (gained == 0) return;
    instance.SetState(BreaksKey, breaks);
    instance.SetState(GainKey, gained);
    // Counts turns, not faces: three breaks in one turn add 1.
    instance.SetState(TurnsKey, instance.GetState(TurnsKey, 0) + 1);
  }
  // OnTurnEnd counts the breaking faces, so the breaks should be settled before its turn comes.
  int GetProcessingPriority() const override { return AfterAllBreaks; }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return Gains(
        format("{} once per turn when {}", Bold("permanently"), excludeSelf ? "faces break" : "any face breaks"));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int bonus = GetPermanentCoinValueBonus(&instance), turns = instance.GetState(TurnsKey, 0);
    // The gain also guards the number of breaks, which isn't reset at the start of a turn. Both
    // are written together, so a gain above 0 means that the breaks belong to it.
    if (const int gained = instance.GetState(GainKey, 0); gained > 0 && !IsChoosing())
      return format("♻️ ACTIVE - {} broke this turn (+{} value!) Total: +{}",
                    Counted(instance.GetState(BreaksKey, 0), "face"), Money(gained), Money(bonus));
    if (turns > 0)
      return format("♻️ ACTIVE - Triggered {} (+{} bonus value)", Counted(turns, "time"), Money(GainAfter(turns)));
    return "♻️ ACTIVE - " + GenerateDescription(&instance.FaceData());
  }
  // Rated by the growth after five turns with breaks.
  int GetPowerBonus(const DiceFaceData&) const override { return GainAfter(5); }

 private:
  static constexpr std::string_view BreaksKey = "breaksThisTurn", GainKey = "valueGainedThisTurn",
                                    TurnsKey = "totalFacesRecycled";

  // Its own break counts for nothing.
  bool excludeSelf = Bind(&excludeSelf, "excludeSelf", true);
};

template EffectPtr MakeEffect<RecyclerEffect>();

}  // namespace DiceGame
