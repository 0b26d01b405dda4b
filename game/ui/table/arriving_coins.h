#pragma once

#include "engine/widgets/widget.h"
#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// The player's coins, as the debt's bar sees them: those of the roll that is being counted fly there, and count once
// they have arrived.
class ArrivingCoins final : public Engine::Component {
 public:
  explicit ArrivingCoins(Engine::Widget& goal) : goal(goal) {}

  int Count() const { return arrived; }
  // Heard once for a whole roll, however many faces it has, and only where there are more than before to be seen.
  void Ring(int mostToSee);

  // Also when they are as many as before.
  Engine::Event<> OnCounted;

  void Activated() override;

 private:
  // The player's own, and what the roll has brought so far.
  static int InSight();
  // Whatever has come in sight is on its way now. Answers how many coins that are.
  int SendOff();
  void ShowFlight(const DiceRollResult& from, int coming) const;
  void Recount();

  Engine::Widget& goal;
  // Of all coins in sight, those that are there, and those that still fly.
  int arrived = 0, inFlight = 0;
  int flights = 0;
  int heard = 0;
};

}  // namespace DiceGame
