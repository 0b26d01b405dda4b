/*
 * Accompanies a roll with shakes, sounds, light and particles, all measured against the debt. Each
 * face gets its own shake and sounds while the player watches; once the roll is complete, its
 * total gets a sound and a flare of the lamp, and a great one also shakes the table and makes the
 * paying dice hop. The scoring's event supplies the faces, and its stored results tell at the end
 * which dice paid.
 */
#include "game/scoring/show/score_feedback.h"

#include <ranges>

#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/lamp_flare.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/scoring/show/dice_counting_system.h"

namespace DiceGame {

namespace {

// Shares of the debt: below the first nothing shakes, from the second on it shakes hardest.
constexpr float LeastShakingShare = 0.15f, HardestShakingShare = 1;
// A larger one keeps the strong shakes for the very best scores.
constexpr float ShakeCurve = 1.5f;
// Greatness from which the whole table takes part.
constexpr float GreatRoll = 0.3f;

// Falls back to 100 without a debt, since each measure here divides by it.
int GetDebt() {
  const int debt = LoanSharkSystem::Instance().GetCurrentLoanAmount();
  return debt > 0 ? debt : 100;
}

void ShakeForScore(int points) {
  auto* camera = CameraShakeManager::Find();
  const float share = static_cast<float>(points) / static_cast<float>(GetDebt());
  if (!camera || share < LeastShakingShare) return;
  // With a debt of 100, 15 points lie at the start of the way and shake least. 49 points are 0.4
  // of the way, which the curve lowers to about 0.25; from 100 on the shake no longer grows.
  const float way = std::min(1.0f, (share - LeastShakingShare) / (HardestShakingShare - LeastShakingShare));
  camera->ShakeFromImpact(
      Engine::Lerp(camera->MinImpactVelocity(), camera->MaxImpactVelocity(), std::pow(way, ShakeCurve)));
}

bool HasCoins(const DiceRollResult& result) { return result.points > 0; }

bool IsNaturalLandingRewarded(const DiceRollResult& result) {
  const DiceFaceEffect* effect = result.landedFace->GetEffect();
  return effect && effect->RewardsNaturalLanding() &&
         RotationTracker::Instance().DidDiceLandOnFaceNaturally(result.dice.Get(), result.sideIndex);
}

// How many faces of the roll have brought coins before this one.
int StepOf(const DiceRollResult& result, RollResults results) {
  // Compares addresses, not values, as two dice may have equal results. The result must therefore
  // be an element of this very list; for a copy all of its faces would count as earlier ones.
  const auto before = std::views::take_while(results, [&](const DiceRollResult& other) { return &other != &result; });
  return static_cast<int>(std::ranges::count_if(before, HasCoins));
}

void PlayFace(const DiceRollResult& result, const RollTotals& totals, RollResults results) {
  ShakeForScore(result.points);
  auto* sounds = SoundManager::Find();
  if (!sounds) return;
  sounds->PlayDiceRevealSound();
  if (!result.dice) return;
  if (IsNaturalLandingRewarded(result)) sounds->PlayLandedNaturallyBonusSound();
  // Sounds by the total so far, not by the face's own points. After faces with 5 and 0 points, one
  // with 8 has step 1, because the empty one doesn't count.
  if (HasCoins(result)) sounds->PlayScoreSound(totals.Score(), GetDebt(), StepOf(result, results));
}

void PlayTotal(int coins, RollResults results) {
  if (coins <= 0) return;
  if (auto* sounds = SoundManager::Find()) sounds->PlayTotalSound(coins, GetDebt());
  const float greatness = GreatnessOf(coins);
  if (auto* lamp = LampFlare::Find()) lamp->Flare(greatness);
  // A smaller roll ends here, with only the sound and the lamp.
  if (greatness < GreatRoll) return;
  if (auto* camera = CameraShakeManager::Find()) camera->Shake(0.18f * greatness, 0.25f * greatness);
  auto* particles = ParticleEffectManager::Find();
  for (const DiceRollResult& result : results) {
    if (!result.dice || !HasCoins(result)) continue;
    // The hop grows from 1.09 at the threshold to 1.3 at greatness 1, and the burst below from 12
    // particles to 40.
    DiceCountingSystem::Instance().Hop(*result.dice, 1 + 0.3f * greatness);
    if (particles)
      particles->PlayBurst("jackpot", result.dice->GetObject().Position() + 0.6f * Engine::Up,
                           Engine::Round(40 * greatness));
  }
}

}  // namespace

// Lies between 0 and 1. Three quarters come from the share of the debt, full at one and a half
// debts, and one quarter from the number of digits, full near 100000 coins. 99 coins against a
// debt of 100 give 0.75 * 0.66 + 0.25 * 0.4, about 0.6. Negative coins count as 0, which keeps the
// logarithm defined.
float GreatnessOf(int coins) {
  const float share = static_cast<float>(coins) / static_cast<float>(GetDebt());
  const float digits = std::log10(1 + static_cast<float>(std::max(coins, 0)));
  return 0.75f * std::clamp(share / 1.5f, 0.0f, 1.0f) + 0.25f * std::min(digits / 5, 1.0f);
}

void ScoreFeedback::Activated() {
  auto& scoring = SequentialEffectProcessor::Instance();
  scoring.OnFaceProcessed.SubscribeWhileActive(
      this, [&scoring](const DiceRollResult& result, const RollTotals& totals, RollResults results) {
        // Who hurries gets the total alone, not all coins in one clang.
        if (!scoring.IsHurried()) PlayFace(result, totals, results);
      });
  // Plays for hurried rolls too. The score is the roll's own, before the rotation cost is taken
  // off.
  scoring.OnSequentialProcessingComplete.SubscribeWhileActive(
      this, [&scoring](const RollTotals& totals, int) { PlayTotal(totals.Score(), scoring.GetResults()); });
}

}  // namespace DiceGame
