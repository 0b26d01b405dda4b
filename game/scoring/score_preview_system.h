#pragma once

#include "engine/objects/single.h"
#include "game/run/turn_state.h"
#include "game/scoring/score_breakdown_data.h"

namespace DiceGame {

// What the roll would earn if it were handed in now.
struct ScorePreview {
  // Faces whose value waits for a chance count for nothing yet.
  RollTotals totals;
  int finalScore = 0;
  // Whatever chance decides, the roll earns something from the one to the other.
  int leastScore = 0, mostScore = 0;
  // Before they are multiplied, also with bad luck.
  int leastPoints = 0;
  // Coins for the dice that would turn.
  int rotationCost = 0;
  // Chance may add to the totals' multiplier.
  bool mayMultiplyMore = false;
  std::vector<DiceRollResult> results;
  std::vector<ActivePassiveEffect> passives;

  bool operator==(const ScorePreview&) const = default;
};

// Follows the player while he chooses faces. Changes nothing that counts.
class ScorePreviewSystem : public Engine::Single<ScorePreviewSystem> {
 public:
  const ScorePreview& GetPreview() const { return preview; }
  int GetPreviewScore() const { return preview.finalScore; }
  bool IsPreviewActive() const { return isPreviewActive; }
  void ForceRecalculate();
  // What was shown last stays as it is while the panel fades.
  void EndPreview();

  Engine::Event<> OnPreviewStarted;
  Engine::Event<const ScorePreview&> OnPreviewScoreChanged;
  // Only for a roll with at least one die.
  Engine::Event<const ScoreBreakdownData&> OnPreviewBreakdownChanged;
  Engine::Event<> OnPreviewEnded;

  void Activated() override;
  void LateFrame() override;

 private:
  void HandleStateChanged(GameState state);
  void StartPreview();

  ScorePreview preview;
  bool isPreviewActive = false;
};

// The preview of any roll.
ScorePreview PreviewRoll(std::vector<DiceRollResult> results);

}  // namespace DiceGame
