/*
 * Answers one scored face with a camera shake and sounds, both measured against the current debt.
 * The shake comes first and needs no sound manager, so either can be absent without silencing the
 * other. A result without a die gets the shake and the reveal sound but no score sound.
 */
#include "game/scoring/score_feedback.h"

#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"

namespace DiceGame {

namespace {

// Shares of the debt: below the first nothing shakes, from the second on it shakes hardest.
constexpr float LeastShakingShare = 0.15f, HardestShakingShare = 1;
// A larger one keeps the strong shakes for the very best scores.
constexpr float ShakeCurve = 1.5f;

// Without a debt 100 takes its place, so the shares below never divide by zero.
int GetDebt() {
  const int debt = LoanSharkSystem::Instance().GetCurrentLoanAmount();
  return debt > 0 ? debt : 100;
}

void ShakeForScore(int points) {
  auto* camera = CameraShakeManager::Find();
  const float share = static_cast<float>(points) / static_cast<float>(GetDebt());
  if (!camera || share < LeastShakingShare) return;
  // With a debt of 200, 115 points are a share of 0.575, which is half the way; the curve turns
  // that into about 0.35 of the camera's range.
  const float way = std::min(1.0f, (share - LeastShakingShare) / (HardestShakingShare - LeastShakingShare));
  camera->ShakeFromImpact(
      Engine::Lerp(camera->MinImpactVelocity(), camera->MaxImpactVelocity(), std::pow(way, ShakeCurve)));
}

bool IsNaturalLandingRewarded(const DiceRollResult& result) {
  const DiceFaceEffect* effect = result.landedFace->GetEffect();
  return effect && effect->RewardsNaturalLanding() &&
         RotationTracker::Instance().DidDiceLandOnFaceNaturally(result.dice.Get(), result.sideIndex);
}

}  // namespace

void PlayScoreFeedback(const DiceRollResult& result) {
  ShakeForScore(result.points);
  auto* sounds = SoundManager::Find();
  if (!sounds) return;
  sounds->PlayDiceRevealSound();
  if (!result.dice) return;
  if (IsNaturalLandingRewarded(result)) sounds->PlayLandedNaturallyBonusSound();
  sounds->PlayScoreSound(result.points, GetDebt(), 0.4f, 0.7f, 1);
}

}  // namespace DiceGame
