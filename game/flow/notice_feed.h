#pragma once

#include "engine/objects/single.h"

namespace DiceGame {

// The cards that tell what the faces did, as far as the turn must know them: it goes on once they are read.
class NoticeFeed : public Engine::Single<NoticeFeed> {
 public:
  virtual bool HasActiveNotifications() const = 0;
};

}  // namespace DiceGame
