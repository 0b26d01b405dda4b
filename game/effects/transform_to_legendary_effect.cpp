#include "game/effects/transforms_when_broken.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Becomes a legendary face when it breaks.
class TransformToLegendaryEffect final : public TransformsWhenBrokenEffect {
 public:
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildOnBreakDescription(TransformsInto(Bold("random legendary")));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  const DiceFaceData* DrawSuccessor() const override {
    return DiceFaceDatabase::Instance().GetRandomFace(FaceRarity::Legendary);
  }
};

template EffectPtr MakeEffect<TransformToLegendaryEffect>();

}  // namespace DiceGame
