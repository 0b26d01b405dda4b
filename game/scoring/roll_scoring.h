#pragma once

#include <vector>

#include "game/faces/dice_roll_result.h"

// The arithmetic of a roll: what the passive faces bring, what each landed face is worth, and what all of it makes.
// Preview and scoring share it, so that the player gets what he was promised.
namespace DiceGame {

// Scoring draws the outcome of a face's chance; the preview counts such a face only where its value is certain.
enum class Chances { Draw, LeaveOpen };

// Coins of a face that needn't land.
struct ActivePassiveEffect {
  FaceInstancePtr faceInstance;
  int bonusAmount = 0;
};

struct RollTotals {
  int basePoints = 0;
  // Of the multipliers above 0: the others count for nothing.
  float multiplierSum = 0;

  void Add(int points, float multiplier);
  int Score() const;
};

// False while the face's value waits for its chance.
bool CountsNow(const DiceRollResult& result);

std::vector<ActivePassiveEffect> CollectPassiveEffects(std::span<DiceInstanceData* const> allDice, RollResults results);

// Works out one face's points and multiplier.
void ScoreFace(std::span<DiceRollResult> results, size_t index, Chances chances);
// Asks for all multipliers once more, as faces scored later may have changed them. Answers their sum.
float RecalculateMultipliers(std::span<DiceRollResult> results);

// The whole roll at once.
RollTotals ScoreRoll(std::span<DiceRollResult> results, const std::vector<ActivePassiveEffect>& passives,
                     Chances chances);

}  // namespace DiceGame
