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
};

struct RollTotals {
  int basePoints = 0;
  // Of the multipliers above 0: the others count for nothing.
  float multiplierSum = 0;

  void Add(int points, float multiplier);
  int Score() const;
};

// Before any face is scored, since some look at what others are worth.
void DrawChances(std::span<DiceRollResult> results);
// For the preview, which must draw nothing. Open ends it.
void AssumeLuck(std::span<DiceRollResult> results, Luck luck);
// False while the face's value waits for its chance.
bool CountsNow(const DiceRollResult& result);

std::vector<ActivePassiveEffect> CollectPassiveEffects(std::span<DiceInstanceData* const> allDice, RollResults results);

// Works out one face's points and multiplier.
void ScoreFace(std::span<DiceRollResult> results, size_t index);
// Asks for all multipliers once more, as faces scored later may have changed them. Answers their sum.
float RecalculateMultipliers(std::span<DiceRollResult> results);

RollTotals SumOf(RollResults results, const std::vector<ActivePassiveEffect>& passives);
// The whole roll at once.
RollTotals ScoreRoll(std::span<DiceRollResult> results, const std::vector<ActivePassiveEffect>& passives);

}  // namespace DiceGame
