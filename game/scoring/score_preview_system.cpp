/*
 * Works out what the chosen faces would earn and tells listeners whenever that changes.
 * PreviewRoll does the sum on its own list of results, once with bad luck and, where chance is
 * open, once more with good luck. The system runs it when face selection starts and then in each
 * late frame, and raises events only if the new preview differs from the stored one. Listeners get
 * start, score, breakdown and end in that order, the breakdown only for a roll that isn't empty.
 */
#include "game/scoring/score_preview_system.h"

#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/rotation_tracker.h"
#include "game/scoring/kept_chance.h"
#include "game/scoring/landed_faces.h"

using namespace Engine;

namespace DiceGame {

namespace {

// A gained use adds one, but never beyond the maximum: a face at 3 of 3 is still predicted at 3.
void PredictUses(DiceRollResult& result) {
  if (!result.faceInstance) return;
  const DiceFaceInstance& face = *result.faceInstance;
  const bool gains = face.Effect() && face.Effect()->GainsUse(result);
  result.predictedUsesAfterTurn = std::min(face.CurrentUses() + gains, face.MaxUses());
}

bool AreDiceVisible() {
  return std::ranges::any_of(FaceApplicationSystem::Instance().GetAllDice(), &DiceInstanceData::IsActive);
}

// The rotation cost can eat up a roll but not turn it into a loss: a score of 12 with a cost of 20
// earns 0.
int EarnedBy(const RollTotals& totals) {
  return std::max(0, totals.Score() - RotationTracker::Instance().GetRotationCost());
}

// Scores the roll as if every draw went that way.
int ScoreWith(Luck luck, std::vector<DiceRollResult>& results, const std::vector<ActivePassiveEffect>& passives) {
  return EarnedBy(ScoreRoll(results, passives, luck));
}

// Faces whose whole value waits for a draw count for nothing yet.
void LeaveOpen(DiceRollResult& result) {
  if (CountsNow(result)) return;
  result.points = 0;
  result.multiplier = 0;
}

}  // namespace

// The order matters. Scoring with bad luck writes its values into the results, the good draw works
// on a copy of them, and only after both have been compared are the open faces set to zero for the
// totals shown.
ScorePreview PreviewRoll(std::vector<DiceRollResult> results) {
  const KeptChance chance;
  ScorePreview preview;
  preview.results = std::move(results);
  preview.passives = CollectPassiveEffects(FaceApplicationSystem::Instance().GetAllDice(), preview.results);
  preview.leastScore = preview.mostScore = ScoreWith(Luck::Bad, preview.results, preview.passives);
  float mostMultiplied = 0;
  if (std::ranges::any_of(preview.results, &DiceRollResult::hasUnresolvedChance)) {
    std::vector<DiceRollResult> best = preview.results;
    preview.mostScore = ScoreWith(Luck::Good, best, preview.passives);
    mostMultiplied = SumOf(best, preview.passives).multiplierSum;
    // A die worth 4 with bad luck and 8 with good luck has 4 at stake. This must be read before
    // LeaveOpen clears the points, as must leastPoints below.
    for (size_t i = 0; i < best.size(); ++i)
      preview.results[i].pointsAtStake = best[i].points - preview.results[i].points;
  }
  preview.leastPoints = SumOf(preview.results, preview.passives).basePoints;
  std::ranges::for_each(preview.results, LeaveOpen);
  preview.totals = SumOf(preview.results, preview.passives);
  preview.mayMultiplyMore = mostMultiplied > preview.totals.multiplierSum;
  preview.finalScore = EarnedBy(preview.totals);
  preview.rotationCost = RotationTracker::Instance().GetRotationCost();
  std::ranges::for_each(preview.results, PredictUses);
  return preview;
}

void ScorePreviewSystem::Activated() {
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, &ScorePreviewSystem::HandleStateChanged);
  // Rows name them also where they pay no more.
  CurrencySystem::Instance().OnPipsChanged.SubscribeWhileActive(this, [this](int) { ForceRecalculate(); });
}

// Picks, faces, pips, rounds and every rule have a say, and rules don't tell when they change their answer.
void ScorePreviewSystem::LateFrame() {
  // The whole preview is compared, results and passives included, so a changed die is noticed even
  // if the final score stays the same.
  if (isPreviewActive && PreviewRoll(CollectLandedFaces()) != preview) ForceRecalculate();
}

void ScorePreviewSystem::HandleStateChanged(GameState state) {
  // Ends a running preview first, so that listeners hear its end before a new start, also when
  // selection follows selection.
  EndPreview();
  if (state == GameState::SelectingFace && AreDiceVisible()) StartPreview();
}

void ScorePreviewSystem::StartPreview() {
  isPreviewActive = true;
  OnPreviewStarted.Raise();
  ForceRecalculate();
}

void ScorePreviewSystem::EndPreview() {
  // The flag is taken and cleared in one step, so ending a preview twice raises the event once.
  // The stored preview is emptied before that, and listeners who ask for it find zeros.
  if (!std::exchange(isPreviewActive, false)) return;
  preview = {};
  OnPreviewEnded.Raise();
}

void ScorePreviewSystem::ForceRecalculate() {
  if (!isPreviewActive) return;
  preview = PreviewRoll(CollectLandedFaces());
  OnPreviewScoreChanged.Raise(preview);
  if (!preview.results.empty())
    OnPreviewBreakdownChanged.Raise(
        BuildBreakdownData(preview.results, preview.passives, preview.totals.multiplierSum, preview.rotationCost));
}

}  // namespace DiceGame
