#pragma once

#include "game/run/run_rule.h"

namespace DiceGame {

// Lets every face that lies on a die bend the run, landed or not. Faces are asked afresh each time: they come and go.
class PlacedFacesRule final : public RunRule {
 public:
  PlacedFacesRule() : RunRule(RuleSource::PlacedFaces) {}
  int Change(Amount amount, int value) const override;
};

}  // namespace DiceGame
