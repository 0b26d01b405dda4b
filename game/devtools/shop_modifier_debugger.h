#pragma once

#include <string>

// What the faces on the dice make of the shop. All of it needs a run.
namespace DiceGame {

// Whether everything is there that the shop asks.
std::string PerformSystemCheck();
// What the shop is told now, whoever tells it.
std::string PrintModifierStatus();
// Asks every die once more.
std::string ForceRescan();
// The faces that speak to the shop, and how many others there are.
std::string ListAllActiveFaces();
// What a shop that opened now would offer. The run's chance stays as it is.
std::string TestShopGeneration();

}  // namespace DiceGame
