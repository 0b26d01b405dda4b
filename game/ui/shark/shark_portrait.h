#pragma once

#include <future>
#include <map>

#include "engine/widgets/image.h"
#include "game/look/shark.h"

namespace DiceGame {

// The loan shark, wherever he stands. His eyes follow what he was told to look at, or else the player's hand.
class SharkPortrait final : public Engine::Image {
 public:
  SharkPortrait();

  // A new face comes with a start.
  void SetPose(SharkPose pose);
  void SetTie(Engine::Color color);
  // Nothing: back to the player's hand.
  void LookAt(const Engine::Widget* thing);

  void LateFrame() override;

 protected:
  void Draw(Engine::Painter& painter) const override;

 private:
  struct Portrait {
    SharkLook look;
    int pixels = 0;
    // All but his pupils, which move on it.
    Engine::SpriteRef body;
    // For each gaze so far, right and up.
    std::map<std::pair<float, float>, Engine::SpriteRef> eyes;
  };

  Engine::Vec2 GazeTo(Engine::Vec2 screen) const;
  void Prepare(int pixels) const;

  SharkLook look;
  // What is new is drawn on another thread, since he takes longer than a frame; until then the last one stays.
  mutable Portrait portrait;
  mutable std::future<Portrait> next;
  Engine::Ref<const Engine::Widget> watched;
};

}  // namespace DiceGame
