#include "game/effects/breaking_faces.h"
#include "game/effects/growing_effect.h"

namespace DiceGame {

// Grows once for every turn in which faces break.
class RecyclerEffect final : public GrowingEffect {
 public:
  RecyclerEffect() : GrowingEffect("Recycler", "valuePerBreak", 2) {}

  void OnTurnEnd(DiceFaceInstance& instance) const override {
    if (const int breaks = CountBreaking(instance, excludeSelf))
      Grow(instance, breaks == 1 ? "face broke" : format("{} broke", breaks));
  }
  int GetProcessingPriority() const override { return AfterAllBreaks; }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return Gains(
        format("{} once per turn when {}", Bold("permanently"), excludeSelf ? "faces break" : "any face breaks"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return GainAfter(5); }

 private:
  // Its own break counts for nothing.
  bool excludeSelf = Bind(&excludeSelf, "excludeSelf", true);
};

template EffectPtr MakeEffect<RecyclerEffect>();

}  // namespace DiceGame
