#pragma once

#include "engine/base/random.h"
#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that break other faces when their own one is selected.
class ShatteringEffect : public EffectWithSelfValue {
 public:
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CountKey, 0); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<FaceInstancePtr> faces = FindTargets(instance, allResults);
    std::erase_if(faces, [](const FaceInstancePtr& face) { return face->IsProtected(); });
    if (faces.size() > mostTargets) {
      Engine::RulesRandom().Shuffle(faces);
      faces.resize(mostTargets);
    }
    std::vector<std::string> names;
    for (const FaceInstancePtr& face : faces) {
      face->MarkToBreak();
      names.push_back(face->Title());
    }
    instance.SetState(CountKey, static_cast<int>(faces.size()));
    // Others may still save them, so nothing has broken yet.
    Notify(instance, NotificationType::Breaking,
           names.empty() ? EffectLogFormatter::FormatNoTargets("break")
                         : EffectLogFormatter::FormatFaceInteractionSmart("Hits", names, 0));
  }
  int GetProcessingPriority() const override { return 10; }

  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = instance.GetState(CountKey, 0);
    return count > 0 ? format("Hit {} last turn", Counted(count, "face")) : "";
  }

 protected:
  static constexpr size_t All = -1;
  explicit ShatteringEffect(std::string_view keyword, size_t mostTargets = All)
      : EffectWithSelfValue(keyword), mostTargets(mostTargets) {}

  virtual std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance& own, RollResults allResults) const {
    return OthersOf(own, allResults);
  }
  // Those that wait for just that.
  static std::vector<FaceInstancePtr> OnBreakFacesAmong(std::vector<FaceInstancePtr> faces) {
    std::erase_if(faces,
                  [](const FaceInstancePtr& face) { return !face->Effect() || !face->Effect()->IsOnBreakEffect(); });
    return faces;
  }

 private:
  static constexpr std::string_view CountKey = "shatteredCount";
  // Where there are more, chance decides.
  size_t mostTargets;
};

}  // namespace DiceGame
