#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/objects/event.h"

namespace Engine {

class World;

// What the player's gamepad does now. The program keeps it in step; without one it stays as it is here.
// A service: World::Current().Service<Gamepad>().
struct Gamepad {
  explicit Gamepad(World&) {}

  bool IsConnected() const { return isConnected; }
  void SetConnected(bool connected) {
    if (std::exchange(isConnected, connected) != connected) OnConnectionChanged.Raise();
  }
  // For texts that name a key.
  Event<> OnConnectionChanged;

  // Another one for each that is plugged in.
  int number = -1;
  // The left one, from -1 to 1, upwards and to the right. Exactly 0 while nobody holds it.
  Vec2 stick{0};
  // The lowest of the four buttons on the right, and what is printed on it.
  bool isSouthHeld = false;
  std::string southSign = "A";

 private:
  bool isConnected = false;
};

}  // namespace Engine
