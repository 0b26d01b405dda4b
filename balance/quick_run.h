#pragma once

#include <map>
#include <set>
#include <vector>

#include "engine/objects/world.h"
#include "game/faces/dice_instance_data.h"
#include "game/flow/turn/round.h"

namespace DiceGame {

struct ManualTurn;

// Dice and difficulty, each by its place in the menu.
struct Terms {
  int vig = 0;
  int profile = 0;
  // What a table's debts are to those of the table before, against the usual: 0.8 is a fifth less each time.
  float mercy = 1;
};

// A run by the real rules, as fast as the processor allows: dice are numbers, and nobody has to see anything. Players
// act between its steps.
class QuickRun final : public RoundHost {
 public:
  QuickRun(std::uint64_t seed, const Terms& terms);

  std::vector<DiceInstanceData*> Dice() const;
  // False when there is none to be had.
  bool BuyDie();

  // The next debt waits for it after each visit at the table.
  void BeginDebt();
  // Every die lands on a random side.
  void Throw();
  // Some of the dice once more, or all of them, once a roll and for pips. False where those are missing.
  bool ThrowAgain(const std::vector<DiceInstanceData*>& dice = {});
  // Picks a side. False, and nothing changes, where no more dice may be turned, or where the player doesn't see the
  // side: of each landed die he sees three. Between two rolls any side can be tried.
  bool Turn(DiceInstanceData& die, int side);
  const std::set<int>& GetSidesInSight(const DiceInstanceData& die) const { return landings.at(&die).sidesInSight; }
  // Hands in the picked sides, pays what is due, and so ends the round.
  void HandIn();

  bool IsOver() const { return isWon || isLost; }
  bool IsWon() const { return isWon; }
  // The last round has paid a debt: next comes the table screen, otherwise the shop.
  bool IsBetweenDebts() const { return isBetweenDebts; }

  // From now on nobody loses: for players who think ahead.
  void StartRehearsal();
  // All coins since then, times the share of each due debt that they would have covered.
  double GetYield() const { return earned * covered; }
  bool HasCoveredAll() const { return covered == 1; }

 private:
  struct Landing {
    int side = 0;
    std::set<int> sidesInSight;
  };

  void Land(DiceInstanceData& die);
  void Settle();
  Engine::Routine FaceTheDebt() override;
  void GoOn(AfterRound next) override;

  Engine::World world;
  ManualTurn* turn = nullptr;
  std::map<const DiceInstanceData*, Landing> landings;
  bool isWon = false, isLost = false, isBetweenDebts = false;
  bool isRehearsal = false;
  double earned = 0, covered = 1;
};

}  // namespace DiceGame
