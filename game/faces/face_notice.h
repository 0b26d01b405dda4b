#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/objects/event.h"

namespace DiceGame {

enum class NotificationType { Bonus, Multiplier, Breaking, Evolution, Chance, Passive };

// One thing that a face did, for the player to read.
struct FaceNotice {
  std::string faceName;
  std::string description;
  std::string value;
  Engine::Color color;
  NotificationType type = NotificationType::Bonus;
  std::string icon;
  bool isChance = false;
  bool chanceSucceeded = false;
};

// Raised for every notice; whoever shows them subscribes.
Engine::Event<const FaceNotice&>& OnFaceNotice();

}  // namespace DiceGame
