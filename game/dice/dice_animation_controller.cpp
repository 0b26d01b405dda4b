/*
 * Plays tweens on a child object called Picture, so that the die's own object keeps its pose and
 * size. Play ends what is running before it starts the new steps, and uses one handler for
 * completion and for being killed.
 */
#include "game/dice/dice_animation_controller.h"

#include "engine/time/motion.h"

namespace DiceGame {

using namespace Engine;

Object& DiceAnimationController::Picture() {
  if (!picture) picture = GetObject().FindChild("Picture");
  if (!picture) picture = &World::Current().Create("Picture", &GetObject());
  return *picture;
}

void DiceAnimationController::Play(Sequence steps, std::function<void()> whenOver) {
  KillAnimation();
  // Holds its own reference to the picture instead of `this`, so it can still run when the
  // controller is gone; a picture that is gone too is skipped, and `whenOver` is called all the
  // same.
  auto end = [object = picture, whenOver] {
    if (object) {
      object->SetLocalScale(Vec3(1));
      object->SetLocalPosition(Vec3(0));
      object->SetLocalRotation(NoRotation);
    }
    if (whenOver) whenOver();
  };
  running = steps.OnComplete(end).OnKill(end);
}

void DiceAnimationController::PlayScale(const std::vector<Step>& steps, std::function<void()> whenOver) {
  Sequence sequence(&Picture());
  for (const Step& step : steps) sequence.Append(ScaleTo(Picture(), step.scale, step.seconds).With(step.ease));
  Play(std::move(sequence), std::move(whenOver));
}

}  // namespace DiceGame
