#include "game/effects/shattering_effect.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Becomes a legendary face, and all faces that were selected with it break.
class PandorasBoxEffect final : public ShatteringEffect {
 public:
  PandorasBoxEffect() : ShatteringEffect("Pandora's Box") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    ShatteringEffect::OnLanded(instance, result, allResults);
    instance.SetSuccessor(DiceFaceDatabase::Instance().GetRandomFace(FaceRarity::Legendary));
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.Successor();
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Becomes {}, breaks all other selected faces", Bold("random legendary")));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 8; }
};

template EffectPtr MakeEffect<PandorasBoxEffect>();

}  // namespace DiceGame
