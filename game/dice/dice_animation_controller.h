#pragma once

#include "engine/time/tween.h"

namespace DiceGame {

// Animates the die's picture, never its body. One animation at a time: a new one cuts the last one short, and whatever
// ends leaves the die in its true size and place.
class DiceAnimationController final : public Engine::Component {
 public:
  // Where meshes hang; it follows the die's body and may be scaled, tilted and shaken freely.
  Engine::Object& Picture();

  // Steps that move, turn or scale the picture. `whenOver` is called once, also when it was cut short.
  void Play(Engine::Sequence steps, std::function<void()> whenOver = {});
  // Scales in parts of the true size.
  struct Step {
    Engine::Vec3 scale;
    float seconds;
    Engine::Ease ease;
  };
  void PlayScale(const std::vector<Step>& steps, std::function<void()> whenOver = {});
  void KillAnimation() { running.Kill(); }
  bool IsAnimating() const { return running.IsRunning(); }

  void Deactivated() override { KillAnimation(); }

 private:
  Engine::Ref<Engine::Object> picture;
  Engine::Tween running;
};

}  // namespace DiceGame
