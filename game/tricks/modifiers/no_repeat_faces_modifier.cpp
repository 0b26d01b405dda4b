#include <set>

#include "game/faces/face_application_system.h"
#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// A face that counted in one roll doesn't count in the next.
class NoRepeatFacesModifier final : public BossRoundModifier {
 public:
  NoRepeatFacesModifier() : BossRoundModifier("No Repeat Faces") {}

  std::string GetDescription() const override { return "Sides that counted are locked for the next roll"; }
  bool Allows(const DiceFaceInstance& face) const override { return !lockedFaces.contains(face.InstanceID()); }
  std::string GetPenaltyText() const override {
    // Some may have broken since, or become others.
    const auto locked = std::ranges::count_if(FaceApplicationSystem::Instance().GetAllFaces(),
                                              [this](const FaceInstancePtr& face) { return !Allows(*face); });
    if (locked == 0) return "No repeat faces (none locked yet)";
    return fmt::format("{} face{} currently locked", locked, locked == 1 ? "" : "s");
  }

  // A roll is scored under the locks of the one before; then its own faces take their place.
  void Activated() override {
    ScoreSystem::Instance().OnRollScoreCalculated.SubscribeWhileActive(this, [this](int) { lockedFaces.clear(); });
    EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
        this, [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) {
          lockedFaces.insert(face->InstanceID());
        });
  }

 private:
  std::set<std::string> lockedFaces;
};

template TrickPtr MakeTrick<NoRepeatFacesModifier>();

}  // namespace DiceGame
