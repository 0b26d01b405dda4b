#pragma once

#include "engine/base/random.h"

namespace DiceGame {

// While this lives, questions may draw: the run goes on as if they hadn't.
class KeptChance {
 public:
  KeptChance() = default;
  KeptChance(const KeptChance&) = delete;
  ~KeptChance() { Engine::RulesRandom() = before; }

 private:
  Engine::Random before = Engine::RulesRandom();
};

}  // namespace DiceGame
