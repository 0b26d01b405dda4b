#include "game/dice/dice_animation_controller.h"

#include "engine/time/motion.h"

namespace DiceGame {

using namespace Engine;

Object& DiceAnimationController::Picture() {
  if (!picture) picture = GetObject().FindChild("Picture");
  if (!picture) picture = &World::Current().Create("Picture", &GetObject());
  return *picture;
}

void DiceAnimationController::PlayScale(const std::vector<Step>& steps, std::function<void()> whenOver) {
  KillAnimation();
  Sequence sequence(&Picture());
  for (const Step& step : steps) sequence.Append(ScaleTo(Picture(), step.scale, step.seconds).With(step.ease));
  auto end = [object = picture, whenOver] {
    if (object) object->SetLocalScale(Vec3(1));
    if (whenOver) whenOver();
  };
  running = sequence.OnComplete(end).OnKill(end);
}

}  // namespace DiceGame
