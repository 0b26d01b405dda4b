/*
 * Makes a die jump and its counted side flash as its face is scored. Each processed face arrives
 * through an event, its points become an intensity, and that one number scales crouch, height,
 * tilt, squash and flash alike. Hop plays the same jump without flash or sound, for callers who
 * choose the intensity themselves.
 */
#include "game/scoring/show/dice_counting_system.h"

#include "engine/base/random.h"
#include "engine/time/motion.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_renderer.h"
#include "game/presentation/sound_manager.h"
#include "game/scoring/sequential_effect_processor.h"

using namespace Engine;

namespace DiceGame {

namespace {

// Each grows with the intensity. Parts of the die's size:
constexpr float CrouchAmount = 0.05f;
constexpr float SquashAmount = 0.2f;
constexpr float Overshoot = 1.08f;
// World units and degrees.
constexpr float PopHeight = 0.25f;
constexpr float PunchAngle = 10;
// How far the counted side turns to brass: wholly for the greatest faces.
constexpr float FlashStrength = 0.56f;

// Seconds.
constexpr float CrouchDuration = 0.06f;
constexpr float ImpactDuration = 0.08f;
constexpr float SettleDuration = 0.2f;

// Coins from which a die jumps higher, and much higher.
constexpr float MediumScore = 15, HighScore = 50;
constexpr float MediumIntensity = 1.3f, HighIntensity = 1.8f;

// Tilts about one of the three axes only, in either direction, so that repeated jumps don't all
// look the same.
Vec3 RandomPunch(float degrees) {
  Vec3 punch(0);
  punch[ShowRandom().Range(0, 3)] = ShowRandom().Range(0, 2) ? degrees : -degrees;
  return punch;
}

// Crouch, jump, settle; flat along the direction that points up.
Sequence Jump(Object& picture, Vec3 up, Vec3 upwardAxis, float intensity) {
  const float squash = SquashAmount * intensity;
  // The axis that points up shrinks while the other two widen. At intensity 1 the squash is 0.2,
  // which gives 1.12 sideways and 1.12 - 0.32 = 0.8 upwards.
  const Vec3 flat = Vec3(1 + 0.6f * squash) - upwardAxis * (1.6f * squash);
  const Vec3 top = up * (PopHeight * intensity);
  Sequence jump(&picture);
  // The last steps lead back to scale 1, position 0 and no rotation, so the picture rests where it
  // belongs whatever the intensity was.
  jump.Append(ScaleTo(picture, Vec3(1 - CrouchAmount * intensity), CrouchDuration).With(Ease::InQuad))
      .Join(MoveLocalTo(picture, -0.2f * top, CrouchDuration).With(Ease::InQuad))
      .Append(ScaleTo(picture, flat, ImpactDuration))
      .Join(MoveLocalTo(picture, top, ImpactDuration).With(Ease::OutBack))
      .Join(RotateLocalTo(picture, FromEuler(RandomPunch(PunchAngle * intensity)), ImpactDuration))
      .Append(ScaleTo(picture, Vec3(Overshoot * intensity), 0.4f * SettleDuration))
      .Append(ScaleTo(picture, Vec3(1), 0.6f * SettleDuration).With(Ease::OutElastic))
      .Join(MoveLocalTo(picture, Vec3(0), SettleDuration).With(Ease::OutBounce))
      .Join(RotateLocalTo(picture, NoRotation, SettleDuration).With(Ease::OutElastic));
  return jump;
}

}  // namespace

void DiceCountingSystem::Activated() {
  SequentialEffectProcessor::Instance().OnFaceProcessed.SubscribeWhileActive(
      this, [this](const DiceRollResult& result, auto&&...) { HighlightDiceFace(result); });
}

void DiceCountingSystem::HighlightDiceFace(const DiceRollResult& result) {
  // Passive bonuses are announced without a die, so there is nothing to move.
  if (!result.dice) return;
  Object& die = result.dice->GetObject();
  auto* animation = die.Get<DiceAnimationController>();
  auto* faces = die.GetInChildren<DiceFaceRenderer>();
  if (!animation || !faces) return;
  Play(&SoundManager::PlayDiceFaceHighlightSound);
  const float intensity = CalculateIntensityMultiplier(result.points);
  // At the highest intensity, 1.8, the strength is 0.56 * 1.8, just above 1, so only the greatest
  // faces turn wholly to brass.
  faces->Flash(result.sideIndex, FlashStrength * intensity, CrouchDuration + ImpactDuration + SettleDuration);
  // A jump still under way would pull at the same picture, so it is ended before the next begins.
  animation->KillAnimation();
  // The picture moves in the die's own space, so the world's up is turned into it first. The
  // squash needs an axis without a sign: a side at -1 and its opposite at +1 flatten the same way.
  animation->Play(Jump(animation->Picture(), die.DirectionToLocal(Up), glm::abs(result.landedSide), intensity));
}

// There is no roll result here, so the axis to flatten comes from how the die lies now.
void DiceCountingSystem::Hop(DiceInstanceData& die, float intensity) {
  Object& body = die.GetObject();
  if (auto* animation = body.Get<DiceAnimationController>())
    animation->Play(
        Jump(animation->Picture(), body.DirectionToLocal(Up), glm::abs(body.DirectionToLocal(Up)), intensity));
}

// Two straight stretches that meet at 50 points with 1.3. 29 points are 0.4 of the first, giving
// 1.12; 75 are half of the second, giving 1.55. Clamping keeps 1 as the least, also for zero or
// negative points.
float DiceCountingSystem::CalculateIntensityMultiplier(int scorePoints) {
  const float points = static_cast<float>(scorePoints);
  const auto way = [points](float from, float to) { return std::clamp((points - from) / (to - from), 0.0f, 1.0f); };
  if (points < HighScore) return Lerp(1, MediumIntensity, way(MediumScore, HighScore));
  return Lerp(MediumIntensity, HighIntensity, way(HighScore, 2 * HighScore));
}

}  // namespace DiceGame
