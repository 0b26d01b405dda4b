/*
 * Takes a die from the throw to the showing of its side. While it rolls, FollowSides flashes each
 * side that comes up; once it settles, FindSide waits until it lies still and nudges it off an
 * edge if need be. Then the die waits for TriggerReveal, and may be moved by StepAside meanwhile.
 * The reveal hops, flashes and scales the die, and FinishReveal puts it back and reports the end.
 */
#include "game/dice/dice_reveal_system.h"

#include "engine/base/random.h"
#include "engine/time/motion.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_result_reader.h"
#include "game/faces/dice_instance_data.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

void DiceRevealSystem::Created() {
  controller = Get<DiceController>();
  faces = GetObject().GetInChildren<DiceFaceRenderer>(true);
  controller->OnDiceThrown.Subscribe(this, &DiceRevealSystem::HandleThrown);
  controller->OnDiceSettled.Subscribe(this, &DiceRevealSystem::HandleSettled);
}

void DiceRevealSystem::Deactivated() { isWaitingForRevealTrigger = false; }

void DiceRevealSystem::HandleThrown(DiceController&) {
  isWaitingForRevealTrigger = false;
  Get<DiceAnimationController>()->KillAnimation();
  // A search left over from the last throw would otherwise declare the die ready while it rolls
  // again.
  finding.Stop();
  following.Stop();
  following = StartRoutine(this, FollowSides());
}

void DiceRevealSystem::HandleSettled(DiceController&) {
  following.Stop();
  finding.Stop();
  finding = StartRoutine(this, FindSide());
}

Routine DiceRevealSystem::FollowSides() {
  int current = -1;
  while (controller->IsRolling()) {
    int side = DiceResultReader::DetectSideIndex(GetObject());
    // Between two sides nothing is up and current stays, so a die that rocks back onto the same
    // side doesn't flash it again.
    if (side >= 0 && side != current) {
      current = side;
      bool isFast = glm::length(controller->GetBody().Spin()) >= fastRollThreshold;
      faces->Flash(side, flashStrength, isFast ? fastFlashDuration : slowFlashDuration);
      OnSideChanged.Raise(side);
    }
    co_await Seconds(sideCheckInterval);
  }
}

Routine DiceRevealSystem::FindSide() {
  float waited = 0, still = 0;
  int nudges = 0;
  // Counted in physics steps, not frames. Both breaks also lead to the waiting state, so a die
  // that never comes to rest can still be revealed, with its best side.
  while (ReadSide() < 0 || still < settleVerificationTime) {
    co_await NextStep();
    waited += StepSeconds;
    // On its way to a better place it is about to lie flat.
    still = controller->IsStill() && !controller->IsMovedByAnimation() ? still + StepSeconds : 0;
    if (waited > maxSettleWaitTime) break;
    // Three times as long without a side up: it balances on an edge.
    if (still < 3 * settleVerificationTime) continue;
    // With a limit of 2, the die is nudged twice and the third time is given up.
    if (++nudges > maxAttemptsBeforeBestMatch) break;
    Nudge();
    still = 0;
  }
  isWaitingForRevealTrigger = true;
}

// A die that leans against something counts too, as long as it leans by less than 41 degrees and doesn't move.
int DiceRevealSystem::ReadSide() const {
  return DiceResultReader::DetectSideIndex(GetObject(),
                                           controller->IsStill() ? 0.75f : DiceResultReader::detectionThreshold);
}

// Tips the side that is most nearly up further up.
void DiceRevealSystem::Nudge() {
  int side = DiceResultReader::BestSideIndex(GetObject());
  // A right-handed turn about this level axis carries the side towards up, which is what the twist
  // below does.
  Vec3 axis = Normalized(glm::cross(GetObject().DirectionToWorld(STANDARD_SIDES[side]), Up));
  Body& body = controller->GetBody();
  body.Push(Normalized(axis + 0.3f * Up) * edgeTipForce);
  body.Twist(axis * edgeTipTorque);
}

void DiceRevealSystem::TriggerReveal() {
  // Clearing the flag here keeps one throw from being revealed twice. A die that isn't waiting
  // reports completion at once, so that nobody waits for it in vain.
  if (!std::exchange(isWaitingForRevealTrigger, false)) return OnRevealComplete.Raise();

  int side = DiceResultReader::BestSideIndex(GetObject());
  const Object& picture = Get<DiceAnimationController>()->Picture();
  // Read before the new animation starts: when the pause from StepAside ends, the picture goes to
  // its place and this offset is lost.
  const Vec3 start = picture.LocalPosition();
  const Quat startRotation = picture.LocalRotation();
  Hop();
  Play(&SoundManager::PlayDiceRevealScaleSound);
  isAnimationPlaying = true;
  faces->Flash(side, 1, revealDuration);
  faces->StandUpright(GetObject().Rotation(), 0.6f * revealDuration);
  // Both parts add up to revealDuration. The pose is kept for FinishReveal, since the hop moves
  // the body.
  Get<DiceAnimationController>()->PlayScale(
      {{Vec3(revealScaleMultiplier), 0.3f * revealDuration, Ease::OutBack},
       {Vec3(1), 0.7f * revealDuration, Ease::InBack}},
      [reveal = Ref(this), place = GetObject().Position(), rotation = GetObject().Rotation()] {
        if (reveal) reveal->FinishReveal(place, rotation);
      });
  LetPictureFollow(start, startRotation);
  OnFinalReveal.Raise(side);
}

// Lets the picture glide from where StepAside left it to the body: with an offset of 1, a quarter
// of the way leaves 0.75. It arrives while the scaling still runs.
void DiceRevealSystem::LetPictureFollow(Vec3 start, Quat startRotation) {
  if (start == Vec3(0) && startRotation == NoRotation) return;
  Object& picture = Get<DiceAnimationController>()->Picture();
  Travel(&picture, 0.6f * revealDuration, {}, [&picture, start, startRotation](float way) {
    picture.SetLocalPosition((1 - way) * start);
    picture.SetLocalRotation(glm::slerp(startRotation, NoRotation, way));
  }).With(Ease::InOutQuad);
}

void DiceRevealSystem::Hop() {
  Body& body = controller->GetBody();
  // FinishReveal leaves the body frozen, and a frozen one wouldn't answer the push.
  body.SetFrozen(Freeze::Nothing);
  body.Push(Up * revealPopForce);
}

// A hop never ends exactly where it began.
void DiceRevealSystem::FinishReveal(Vec3 place, Quat rotation) {
  controller->GetBody().SetFrozen(Freeze::Everything);
  GetObject().SetPose(place, rotation);
  // Cleared first, so that listeners to OnRevealComplete find the animation over.
  isAnimationPlaying = false;
  OnRevealComplete.Raise();
}

// The body takes its new pose at once, so that physics and the other dice reckon with it, while
// the picture stays behind until the reveal.
void DiceRevealSystem::StepAside(Vec3 position, Quat rotation) {
  Object& die = GetObject();
  const Vec3 before = die.Position();
  const Quat rotationBefore = die.Rotation();
  auto& animation = *Get<DiceAnimationController>();
  // Whatever cuts the waiting short puts the picture in its place.
  Sequence waiting(&animation.Picture());
  waiting.AppendPause(longestWait);
  animation.Play(std::move(waiting));
  die.SetPose(position, rotation);
  // Must come after the die's own move, which would carry the picture along.
  animation.Picture().SetPose(before, rotationBefore);
}

}  // namespace DiceGame
