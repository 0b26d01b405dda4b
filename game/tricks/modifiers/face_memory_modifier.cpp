#include "game/scoring/effect_processor.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// The kind of the face that counted last doesn't count on any die, until another one has counted.
class FaceMemoryModifier final : public BossRoundModifier {
 public:
  FaceMemoryModifier() : BossRoundModifier("Face Memory") {}

  std::string GetDescription() const override { return "No die can use the face type that counted last"; }
  std::string GetExplanation() const override {
    return "You can't use, move or replace the kind of face that counted last until another kind has counted.";
  }
  bool Allows(const DiceFaceInstance& face) const override {
    return !lastUsedFace || !lastUsedFace->IsSameKind(face.FaceData());
  }
  std::string GetPenaltyText() const override {
    return lastUsedFace ? "Can't repeat: " + lastUsedFace->title : "No repeat faces";
  }

  void Activated() override {
    EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
        this,
        [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) { lastUsedFace = &face->FaceData(); });
  }

 private:
  // Nothing before the first roll.
  const DiceFaceData* lastUsedFace = nullptr;
};

template TrickPtr MakeTrick<FaceMemoryModifier>();

}  // namespace DiceGame
