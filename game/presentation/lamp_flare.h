#pragma once

#include "engine/drawing/lamp.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Lets the lamp above the table flare up for great moments.
class LampFlare final : public Engine::Single<LampFlare> {
 public:
  // Seconds until its light is as before.
  float duration = 0.8f;

  // From 0 to 1: a little brighter, or the whole table in light.
  void Flare(float strength);

  void Created() override;

 private:
  Engine::Lamp* lamp = nullptr;
  Engine::LampLight rest;
};

}  // namespace DiceGame
