#pragma once

#include <vector>

#include "game/faces/chance_effect.h"
#include "game/faces/dice_roll_result.h"

// The arithmetic of a roll: what the passive faces bring, what each landed face is worth, and what all of it makes.
// Preview and scoring share it, so that the player gets what he was promised.
namespace DiceGame {

// Coins of a face that needn't land.
struct ActivePassiveEffect {
  FaceInstancePtr faceInstance;
  int bonusAmount = 0;

  bool operator==(const ActivePassiveEffect&) const = default;
};

struct RollTotals {
  int basePoints = 0;
  // Of the multipliers above 0: the others count for nothing.
  float multiplierSum = 0;

  void Add(int points, float multiplier);
  int Score() const;
  bool operator==(const RollTotals&) const = default;
};

// False while the face's value waits for its chance.
bool CountsNow(const DiceRollResult& result);

std::vector<ActivePassiveEffect> CollectPassiveEffects(std::span<DiceInstanceData* const> allDice, RollResults results);

// Any luck but Open is only assumed, as a preview must draw nothing.
//
// Draws what those faces are worth that leave all of it to chance. Comes first, so that every other face counts the
// same of them, before or behind it.
void DrawValues(std::span<DiceRollResult> results, Luck luck = Luck::Open);
// Works out one face's points and multiplier, and draws its chance. One face after the other: the pips that a draw
// brings count for the faces behind it.
void ScoreFace(std::span<DiceRollResult> results, size_t index, Luck luck = Luck::Open);
// Asks for all multipliers once more, as faces scored later may have changed them. Answers their sum.
float RecalculateMultipliers(std::span<DiceRollResult> results);

RollTotals SumOf(RollResults results, const std::vector<ActivePassiveEffect>& passives);
// The whole roll at once. Assumed luck ends with it.
RollTotals ScoreRoll(std::span<DiceRollResult> results, const std::vector<ActivePassiveEffect>& passives,
                     Luck luck = Luck::Open);

}  // namespace DiceGame
