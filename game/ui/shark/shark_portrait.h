#pragma once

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

 private:
  void Redraw() { SetSprite(SharkSprite(look)); }
  Engine::Vec2 GazeTo(Engine::Vec2 screen) const;

  SharkLook look;
  Engine::Ref<const Engine::Widget> watched;
};

}  // namespace DiceGame
