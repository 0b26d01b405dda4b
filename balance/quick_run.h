#pragma once

#include <vector>

#include "engine/objects/world.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// A run by the real rules, as fast as the processor allows: dice are numbers, and nobody has to see anything. Whoever
// plays it acts between the steps.
class QuickRun {
 public:
  explicit QuickRun(std::uint64_t seed);

  const std::vector<DiceInstanceData*>& Dice() const { return dice; }
  void AddDie();

  // Every die lands on a random side.
  void Throw();
  // Hands in the picked sides, pays what is due, and so ends the round.
  void HandIn();

  bool IsOver() const { return isWon || isLost; }
  bool IsWon() const { return isWon; }
  // A debt was paid with this round: the player visits the table screen, otherwise the shop.
  bool IsBetweenDebts() const { return isBetweenDebts; }

  // Who only thinks ahead goes on when he couldn't pay.
  bool forgivesDebts = false;
  // The share of the due debts that was covered, multiplied.
  double covered = 1;
  double earned = 0;

 private:
  void Score();
  void SettleDebt();

  Engine::World world;
  std::vector<DiceInstanceData*> dice;
  bool isWon = false, isLost = false, isBetweenDebts = false;
};

}  // namespace DiceGame
