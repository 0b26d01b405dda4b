#include "game/scoring/sequential_effect_processor.h"

#include "engine/base/numbers.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/scoring/dice_counting_system.h"
#include "game/scoring/score_feedback.h"

using namespace Engine;

namespace DiceGame {

void SequentialEffectProcessor::ProcessEffectsSequentially(std::vector<DiceRollResult> roll) {
  if (isProcessing) {
    Log::Warning("[SequentialEffectProcessor] Already processing effects!");
    return;
  }
  results = std::move(roll);
  totals = {};
  paid = 0;
  if (results.empty())
    OnSequentialProcessingComplete.Raise(totals, CoinsWithRoll());
  else
    StartRoutine(this, Process());
}

Routine SequentialEffectProcessor::Process() {
  isProcessing = true;
  const auto passives = CollectPassiveEffects(FaceApplicationSystem::Instance().GetAllDice(), results);
  for (const ActivePassiveEffect& passive : passives)
    GuardEffect(*passive.faceInstance, "scoring", [&] { ProcessPassive(passive); });
  if (!passives.empty()) co_await Seconds(0.1f);

  for (size_t i = 0; i < results.size(); ++i) {
    if (!results[i].faceInstance) continue;
    GuardEffect(*results[i].faceInstance, "scoring", [&] { ProcessFace(i); });
    if (i + 1 < results.size()) co_await Seconds(processingDelay);
  }
  co_await Seconds(postProcessingDelay);
  Finish();
}

void SequentialEffectProcessor::ProcessPassive(const ActivePassiveEffect& passive) {
  totals.Add(passive.bonusAmount, 0);
  ScoreSystem::Instance().SetScore(CoinsWithRoll());
  const DiceRollResult result(nullptr, passive.faceInstance, Vec3(0), -1, passive.bonusAmount);
  OnFaceProcessed.Raise(result, totals, results);
  PlayScoreFeedback(result);
}

void SequentialEffectProcessor::ProcessFace(size_t index) {
  ScoreFace(results, index, Chances::Draw);
  const DiceRollResult& result = results[index];
  totals.Add(result.points, result.multiplier);
  DiceCountingSystem::Instance().HighlightDiceFace(result);
  OnFaceProcessed.Raise(result, totals, results);
  ScoreSystem::Instance().SetScore(CoinsWithRoll());
  PlayScoreFeedback(result);
}

void SequentialEffectProcessor::Finish() {
  totals.multiplierSum = RecalculateMultipliers(results);
  int total = CoinsWithRoll();
  const int cost = RotationTracker::Instance().GetRotationCost();
  if (cost > 0) {
    // Also out of what the player had before this roll.
    total = std::max(0, total - cost);
    Log::Info("[SequentialEffectProcessor] 💰 Applied rotation cost: -{} (final score: {})", cost, total);
  }
  ScoreSystem& score = ScoreSystem::Instance();
  score.SetScore(total);
  score.FireRollScoreCalculated(totals.basePoints, totals.multiplierSum, totals.Score());
  isProcessing = false;
  OnSequentialProcessingComplete.Raise(totals, total);
}

// Only the difference is added: coins that come from elsewhere meanwhile stay.
int SequentialEffectProcessor::CoinsWithRoll() {
  const int earned = totals.Score();
  return SaturatingAdd(ScoreSystem::Instance().GetCurrentScore(), earned - std::exchange(paid, earned));
}

}  // namespace DiceGame
