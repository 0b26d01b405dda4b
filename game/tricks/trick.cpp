#include "game/tricks/trick.h"

namespace DiceGame {

std::string Trick::GetPenaltyText() const {
  const std::string locked = GetLocked();
  return locked.empty() ? "" : "Locked: " + locked;
}

std::vector<const Trick*> GetTricksInForce() {
  std::vector<const Trick*> tricks;
  for (const RunRule* rule : GetRulesInForce())
    if (const auto* trick = dynamic_cast<const Trick*>(rule)) tricks.push_back(trick);
  return tricks;
}

}  // namespace DiceGame
