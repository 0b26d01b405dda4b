#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// The kind of the face that counted last doesn't count in the next roll, on any die.
class FaceMemoryModifier final : public BossRoundModifier {
 public:
  FaceMemoryModifier() : BossRoundModifier("Face Memory") {}

  std::string GetDescription() const override {
    return "After each roll one kind of face is locked for the next: the last that counted";
  }
  bool Allows(const DiceFaceInstance& face) const override {
    return !lastUsedFace || !lastUsedFace->IsSameKind(face.FaceData());
  }
  std::string GetPenaltyText() const override { return lastUsedFace ? "Can't repeat: " + lastUsedFace->title : ""; }

  void Activated() override {
    ScoreSystem::Instance().OnRollScoreCalculated.SubscribeWhileActive(this, [this](int) { lastUsedFace = nullptr; });
    EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
        this,
        [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) { lastUsedFace = &face->FaceData(); });
  }

 private:
  // Nothing before the first roll, and after one in which no face counted.
  const DiceFaceData* lastUsedFace = nullptr;
};

template TrickPtr MakeTrick<FaceMemoryModifier>();

}  // namespace DiceGame
