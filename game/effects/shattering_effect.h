#pragma once

#include "engine/base/random.h"
#include "game/effects/breaking_faces.h"
#include "game/effects/choosing.h"

namespace DiceGame {

// Base of rules that break other faces when their own one is selected.
class ShatteringEffect : public EffectWithSelfValue {
 public:
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(BrokenKey, Names()); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<FaceInstancePtr> faces = FindTargets(instance, allResults);
    std::erase_if(faces, [](const FaceInstancePtr& face) { return face->IsProtected(); });
    if (faces.size() > mostTargets) {
      Engine::RulesRandom().Shuffle(faces);
      faces.resize(mostTargets);
    }
    // Chance may have chosen those that another face of the roll saves.
    EraseSafe(faces, allResults);
    Names names;
    for (const FaceInstancePtr& face : faces) {
      face->MarkToBreak();
      names.push_back(face->Title());
    }
    instance.SetState(BrokenKey, std::move(names));
  }
  // Until the roll has been scored.
  int CountFacesToBreak(const DiceFaceInstance& own, RollResults allResults) const override {
    std::vector<FaceInstancePtr> faces = FindTargets(own, allResults);
    EraseSafe(faces, allResults);
    return static_cast<int>(std::min(faces.size(), mostTargets));
  }
  int GetProcessingPriority() const override { return 10; }

  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }

 protected:
  using Names = std::vector<std::string>;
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

  // What it broke in the last roll.
  static Names Broken(const DiceFaceInstance& instance) { return instance.GetState<Names>(BrokenKey); }
  // The same for a state line: in the roll that the player chooses from, it hasn't broken any yet.
  static Names BrokenThisTurn(const DiceFaceInstance& instance) { return IsChoosing() ? Names() : Broken(instance); }

 private:
  static constexpr std::string_view BrokenKey = "shatteredFaces";

  static void EraseSafe(std::vector<FaceInstancePtr>& faces, RollResults allResults) {
    std::erase_if(faces, [&](const FaceInstancePtr& face) { return IsSafe(*face, allResults); });
  }

  // Where there are more, chance decides.
  size_t mostTargets;
};

}  // namespace DiceGame
