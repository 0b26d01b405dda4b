#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What makes the last debt of this table harder. The table screen tells it in advance and sells another plan; whoever
// makes the plans answers here.
class CollectorPlan : public Engine::Single<CollectorPlan> {
 public:
  // Of what is planned or already in force; empty for nothing.
  virtual std::string GetDescription() const = 0;
  // What the player does there, and what it costs him.
  virtual std::string GetExplanation() const = 0;
  virtual Engine::Color GetColor() const = 0;
  virtual void Reroll() = 0;

  Engine::Event<> OnPlanChanged;
};

}  // namespace DiceGame
