#include <set>

#include "game/faces/face_application_system.h"
#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// A face that counted in one roll doesn't count until another roll had a face that did.
class NoRepeatFacesModifier final : public BossRoundModifier {
 public:
  NoRepeatFacesModifier() : BossRoundModifier("No Repeat Faces") {}

  std::string GetDescription() const override { return "Can't use faces from previous round"; }
  std::string GetExplanation() const override {
    return "You can't use, move or replace a face that has counted until others have counted.";
  }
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
    ScoreSystem::Instance().OnRollScoreCalculated.SubscribeWhileActive(this,
                                                                       [this](int) { isFirstUseOfNewRound = true; });
    EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
        this, [this](const FaceInstancePtr& face, const DiceRollResult&, RollResults) {
          if (std::exchange(isFirstUseOfNewRound, false)) lockedFaces.clear();
          lockedFaces.insert(face->InstanceID());
        });
  }

 private:
  std::set<std::string> lockedFaces;
  bool isFirstUseOfNewRound = true;
};

template TrickPtr MakeTrick<NoRepeatFacesModifier>();

}  // namespace DiceGame
