#pragma once

#include <string>

#include "engine/objects/event.h"
#include "game/faces/face_rarity.h"

namespace DiceGame {

enum class NotificationType { Bonus, Multiplier, Breaking, Evolution, Chance, Passive };

// One thing that a face did, for the player to read.
struct FaceNotice {
  std::string faceName{};
  std::string description{};
  std::string value{};
  NotificationType type = NotificationType::Bonus;
  std::string icon{};
  FaceRarity rarity = FaceRarity::Common;

  bool operator==(const FaceNotice&) const = default;
};

// Raised for every notice; whoever shows them subscribes.
Engine::Event<const FaceNotice&>& OnFaceNotice();

}  // namespace DiceGame
