#pragma once

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// Scores a handed-in roll before the player's eyes: the passive bonuses, then one face after another, then all
// multipliers once more.
class SequentialEffectProcessor : public Engine::Single<SequentialEffectProcessor> {
 public:
  // Seconds between two faces: more lets the player read each one, and makes every turn longer.
  float processingDelay = 0.3f;
  // Many faces follow each other more quickly, so that all of them together take no longer than this.
  float longestProcessing = 0.9f;
  // Seconds between the last face and the totals.
  float postProcessingDelay = 0.25f;

  // Refused while a roll is being scored. An empty roll is complete at once.
  void ProcessEffectsSequentially(std::vector<DiceRollResult> roll);
  // The same without anybody who watches.
  void ProcessEffectsAtOnce(std::vector<DiceRollResult> roll);
  bool IsProcessing() const { return isProcessing; }
  // Whether the player wants to get on, or nobody watches: the rest of the roll is scored at once.
  bool IsHurried() const { return isHurried; }
  // What the roll that is being scored has brought so far, multiplied as far as it is known. It can still get less, so
  // the player owns it only when all of it is counted.
  int GetCoinsInSight() const { return totals.Score(); }
  // The last roll, as it was scored.
  const std::vector<DiceRollResult>& GetResults() const { return results; }

  // Each passive bonus (with a face, but without a die) and each landed face: its result, the totals so far, all
  // results.
  Engine::Event<const DiceRollResult&, const RollTotals&, RollResults> OnFaceProcessed;
  // The totals, and the run's coins with them.
  Engine::Event<const RollTotals&, int> OnSequentialProcessingComplete;

  void Activated() override;
  void Deactivated() override;

 private:
  Engine::Routine Process();
  // Ends at once when the player wants to get on.
  Engine::Wait Pause(float seconds) const;
  float PauseBetweenFaces() const;
  void Begin(std::vector<DiceRollResult> roll);
  // Whether there were any.
  bool ProcessPassives();
  void ProcessPassive(const ActivePassiveEffect& passive);
  void ProcessFace(size_t index);
  void CountFace(size_t index);
  void Finish();

  std::vector<DiceRollResult> results;
  // Empty again once they are paid.
  RollTotals totals;
  bool isProcessing = false;
  bool isHurried = false;
};

}  // namespace DiceGame
