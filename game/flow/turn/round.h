#pragma once

#include "engine/time/routine.h"

namespace DiceGame {

// Where a round leads.
enum class AfterRound { Shop, Table, RunWon, RunLost };

// Whoever lets rounds be played, and is told where they lead. What he doesn't ask for takes no time.
class RoundHost {
 public:
  // Whether the faces are counted one after another, for somebody who looks on.
  virtual bool IsWatched() const { return false; }
  // The round is counted and paid: time to read what the faces did.
  virtual Engine::Routine LookBack() { co_return; }
  // The debt's rounds are used up, and nothing is paid yet.
  virtual Engine::Routine FaceTheDebt() { co_return; }
  virtual void GoOn(AfterRound next) = 0;

 protected:
  ~RoundHost() = default;
};

// All that happens from the roll that is handed in to the next shop, table or end of the run, for everybody who plays:
// in the window, in a terminal, or on the designers' bench. Where the host needs no time, it is over at once.
Engine::Routine PlayRound(RoundHost& host);

// From the table screen: the debt that waits there begins.
void BeginWaitingDebt();

}  // namespace DiceGame
