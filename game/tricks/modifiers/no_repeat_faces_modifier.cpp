#include "game/tricks/modifiers/no_repeat_faces_modifier.h"

#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"

namespace DiceGame {

bool NoRepeatFacesModifier::Allows(const DiceFaceInstance& face) const {
  return !lockedFaces.contains(face.InstanceID());
}

std::string NoRepeatFacesModifier::GetPenaltyText() const {
  if (lockedFaces.empty()) return "No repeat faces (none locked yet)";
  return fmt::format("{} face{} currently locked", lockedFaces.size(), lockedFaces.size() == 1 ? "" : "s");
}

// A roll is scored under the locks of the one before; then its own faces take their place.
void NoRepeatFacesModifier::Activated() {
  ScoreSystem::Instance().OnRollScoreCalculated.SubscribeWhileActive(this, [this](int) { lockedFaces.clear(); });
  EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
      this, [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) {
        lockedFaces.insert(face->InstanceID());
      });
}

}  // namespace DiceGame
