/*
 * Picks a random legendary face as the successor for the base rule, which stores it when the face
 * comes onto a die and reports it only once the face is marked to break.
 */
#include "game/effects/random_legendary.h"
#include "game/effects/transforms_when_broken.h"

namespace DiceGame {

// Becomes a legendary face when it breaks.
class TransformToLegendaryEffect final : public TransformsWhenBrokenEffect {
 public:
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildOnBreakDescription(TransformsInto(Bold("random legendary")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return instance.IsProtected() ? "" : " Becomes a random legendary face when broken";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  // Called from the base's OnApplied only while the face has no successor.
  const DiceFaceData* DrawSuccessor() const override { return DrawLegendary(); }
};

template EffectPtr MakeEffect<TransformToLegendaryEffect>();

}  // namespace DiceGame
