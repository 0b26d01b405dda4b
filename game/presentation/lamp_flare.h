#pragma once

#include "engine/drawing/lamp.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Lets the lamp above the table flare up for great moments.
class LampFlare final : public Engine::Single<LampFlare> {
 public:
  // Seconds until its light is as before.
  float duration = 0.8f;

  // 1 doubles its light.
  void Flare(float strength);

  void Created() override;

 private:
  Engine::Lamp* lamp = nullptr;
  Engine::Color rest;
};

}  // namespace DiceGame
