#include "game/tricks/modifiers/face_memory_modifier.h"

#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"

namespace DiceGame {

bool FaceMemoryModifier::Allows(const DiceFaceInstance& face) const {
  return !lastUsedFace || !lastUsedFace->IsSameKind(face.FaceData());
}

std::string FaceMemoryModifier::GetPenaltyText() const {
  return lastUsedFace ? "Can't repeat: " + lastUsedFace->title : "No repeat faces";
}

void FaceMemoryModifier::Activated() {
  ScoreSystem::Instance().OnRollScoreCalculated.SubscribeWhileActive(this, [this](int) { lastUsedFace = nullptr; });
  EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
      this,
      [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) { lastUsedFace = &face->FaceData(); });
}

}  // namespace DiceGame
