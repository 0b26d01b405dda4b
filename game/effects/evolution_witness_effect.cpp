/*
 * Makes a face gain permanent coin value when a face elsewhere turns into one of another kind.
 * Applying the effect subscribes the face to the evolution event; the handler sorts out evolutions
 * that don't count, grows the face through the base class and reports only real gains. Scoring
 * then pays either the whole effective value or just the permanent bonus.
 */
#include "game/effects/growing_effect.h"
#include "game/scoring/face_evolution_system.h"

namespace DiceGame {

// Grows whenever another face evolves.
class EvolutionWitnessEffect final : public GrowingEffect {
 public:
  EvolutionWitnessEffect() : GrowingEffect("Witness", "valuePerEvolution", 1, "maxBonusValue") {}

  // Without its own value it is still worth what it has gained.
  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    return includeSelfValue ? GetEffectiveCoinValue(result) : GetPermanentCoinValueBonus(result.faceInstance.get());
  }
  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    FaceEvolutionSystem::Instance().OnFaceEvolved.Subscribe(
        &instance,
        [this, &instance](DiceInstanceData& die, int side, const DiceFaceData& from, const DiceFaceData& to) {
          // A side index alone does not tell the die, so both must match before the evolving face
          // is taken for this one.
          const bool isItself = &die == instance.ParentDice() && side == instance.SideIndex();
          // Grow answers 0 once the limit is reached, so a full-grown witness stays as silent as
          // one that saw its own evolution.
          const int gained = isItself || from.IsSameKind(to) ? 0 : Grow(instance);
          if (gained > 0)
            Notify(instance, NotificationType::Evolution,
                   format("Witnessed {} {}", from.title, EffectLogFormatter::FormatPermanentGain(gained)));
        });
  }
  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    FaceEvolutionSystem::Instance().OnFaceEvolved.Unsubscribe(&instance);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return Gains(format("per face evolved{}", PermanentMarker));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return GainAfter(3); }

 private:
  bool includeSelfValue = Bind(&includeSelfValue, "includeSelfValue", true);
};

template EffectPtr MakeEffect<EvolutionWitnessEffect>();

}  // namespace DiceGame
