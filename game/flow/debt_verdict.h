#pragma once

#include "engine/objects/single.h"

namespace DiceGame {

// Lets the player see how a debt ends, before the turn goes on: that it is paid, or what is missing.
class DebtVerdict : public Engine::Single<DebtVerdict> {
 public:
  virtual void Begin() = 0;
  virtual bool IsOver() const = 0;
};

}  // namespace DiceGame
