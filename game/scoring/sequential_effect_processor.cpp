/*
 * Scores a handed-in roll and pays it out. Begin stores the roll, clears the old totals and draws
 * the values; then passive bonuses and faces are added one by one, each announced with the totals
 * so far, and Finish pays. The watched way runs as a routine with pauses, the other way goes
 * through the same steps in a single call. The results stay stored after the payment, so listeners
 * to the completion can still read them.
 */
#include "game/scoring/sequential_effect_processor.h"

#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"
#include "game/run/impatience.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"

using namespace Engine;

namespace DiceGame {

void SequentialEffectProcessor::Activated() {
  Impatience::Instance().OnClick.SubscribeWhileActive(this, [this] { isHurried = true; });
}

// A roll cut short never reaches Finish, so the flag is cleared here; otherwise each later roll
// would be refused.
void SequentialEffectProcessor::Deactivated() {
  isProcessing = false;
  totals = {};
}

void SequentialEffectProcessor::ProcessEffectsSequentially(std::vector<DiceRollResult> roll) {
  if (isProcessing) {
    Log::Warning("[SequentialEffectProcessor] Already processing effects!");
    return;
  }
  Begin(std::move(roll));
  // An empty roll skips Finish: nothing is paid, no rotation cost is taken, and the coins are
  // reported as they are.
  if (results.empty())
    OnSequentialProcessingComplete.Raise(totals, ScoreSystem::Instance().GetCurrentScore());
  else
    StartRoutine(this, Process());
}

void SequentialEffectProcessor::ProcessEffectsAtOnce(std::vector<DiceRollResult> roll) {
  Begin(std::move(roll));
  // Must follow Begin, which resets it. Listeners to the faces can then tell that nobody is
  // watching.
  isHurried = true;
  ProcessPassives();
  for (size_t i = 0; i < results.size(); ++i) ProcessFace(i);
  Finish();
}

void SequentialEffectProcessor::Begin(std::vector<DiceRollResult> roll) {
  results = std::move(roll);
  totals = {};
  isHurried = false;
  DrawValues(results);
}

Routine SequentialEffectProcessor::Process() {
  isProcessing = true;
  if (ProcessPassives()) co_await Pause(0.1f);

  const float pause = PauseBetweenFaces();
  bool isFirst = true;
  for (size_t i = 0; i < results.size(); ++i) {
    if (!results[i].faceInstance) continue;
    // Pauses lie between faces only: none before the first, and none for results without a face.
    if (!std::exchange(isFirst, false)) co_await Pause(pause);
    ProcessFace(i);
  }
  co_await Pause(postProcessingDelay);
  Finish();
}

Wait SequentialEffectProcessor::Pause(float seconds) const {
  const double end = World::Current().GameClock().now + seconds;
  return Until([this, end] { return isHurried || World::Current().GameClock().now >= end; });
}

// Two faces keep the full 0.3 seconds, since 0.9 / 2 is more; six get 0.15 each. The lower bound
// of 1 prevents a division by zero when no result has a face.
float SequentialEffectProcessor::PauseBetweenFaces() const {
  const auto count = std::ranges::count_if(results, [](const auto& result) { return result.faceInstance != nullptr; });
  return std::min(processingDelay, longestProcessing / static_cast<float>(std::max<std::ptrdiff_t>(count, 1)));
}

bool SequentialEffectProcessor::ProcessPassives() {
  const auto passives = CollectPassiveEffects(FaceApplicationSystem::Instance().GetAllDice(), results);
  for (const ActivePassiveEffect& passive : passives)
    GuardEffect(*passive.faceInstance, "scoring", [&] { ProcessPassive(passive); });
  return !passives.empty();
}

// The result is made up for the listeners: no die and side -1, so whoever needs a die must check
// for one.
void SequentialEffectProcessor::ProcessPassive(const ActivePassiveEffect& passive) {
  totals.Add(passive.bonusAmount, 0);
  const DiceRollResult result(nullptr, passive.faceInstance, Vec3(0), -1, passive.bonusAmount);
  OnFaceProcessed.Raise(result, totals, results);
}

void SequentialEffectProcessor::ProcessFace(size_t index) {
  if (results[index].faceInstance) GuardEffect(*results[index].faceInstance, "scoring", [&] { CountFace(index); });
}

void SequentialEffectProcessor::CountFace(size_t index) {
  ScoreFace(results, index);
  // Listeners get the element of the list itself, not a copy; the score feedback finds its place
  // in the roll by its address.
  const DiceRollResult& result = results[index];
  totals.Add(result.points, result.multiplier);
  OnFaceProcessed.Raise(result, totals, results);
}

void SequentialEffectProcessor::Finish() {
  // The sum gathered face by face is replaced, since multipliers are worked out again over the
  // whole roll.
  totals.multiplierSum = RecalculateMultipliers(results);
  // Emptied before the payment, so that coins in sight and the run's own coins never count the
  // same roll twice.
  const RollTotals paid = std::exchange(totals, {});
  const int cost = RotationTracker::Instance().GetRotationCost();
  ScoreSystem& score = ScoreSystem::Instance();
  score.ReceiveRoll(paid.Score(), cost);
  const int total = score.GetCurrentScore();
  if (cost > 0) Log::Info("[SequentialEffectProcessor] 💰 Applied rotation cost: -{} (final score: {})", cost, total);
  score.FireRollScoreCalculated(paid.basePoints, paid.multiplierSum, paid.Score());
  // Cleared before the event, so that a listener may hand in the next roll at once.
  isProcessing = false;
  OnSequentialProcessingComplete.Raise(paid, total);
}

}  // namespace DiceGame
