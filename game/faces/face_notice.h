#pragma once

#include <string>

#include "engine/objects/event.h"

namespace DiceGame {

class DiceFaceData;

enum class NotificationType { Bonus, Multiplier, Breaking, Evolution, Chance, Passive };

// One thing that a face did, for the player to read.
struct FaceNotice {
  std::string faceName{};
  std::string description{};
  std::string value{};
  NotificationType type = NotificationType::Bonus;
  std::string icon{};
  // Nothing where no face did it.
  const DiceFaceData* face = nullptr;

  // The same news, whichever look the face has.
  bool operator==(const FaceNotice& other) const {
    return faceName == other.faceName && description == other.description && value == other.value && type == other.type;
  }
};

// Raised for every notice; whoever shows them subscribes.
Engine::Event<const FaceNotice&>& OnFaceNotice();

}  // namespace DiceGame
