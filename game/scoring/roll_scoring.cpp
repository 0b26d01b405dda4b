/*
 * Works out a roll in steps that depend on one another. Chances that make up a face's whole value
 * are settled first, then each face in turn gets points and multiplier, then all multipliers are
 * asked again, and at last everything is summed with the passive bonuses. The results are changed
 * in place, so later faces can read what earlier ones left there. With assumed luck ResolveChance
 * isn't called; the faces carry the assumption until ScoreRoll takes it back.
 */
#include "game/scoring/roll_scoring.h"

#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"
#include "game/run/score_system.h"

using namespace Engine;

namespace DiceGame {

namespace {

// Faces that share their kind with at least one other landed face.
int CountMatchingFaces(RollResults results) {
  // Two of one kind and one of another give 2, two pairs give 4. Addresses are compared so that a
  // face doesn't match itself.
  return static_cast<int>(std::ranges::count_if(results, [&](const DiceRollResult& result) {
    return result.landedFace && std::ranges::any_of(results, [&](const DiceRollResult& other) {
             return &other != &result && other.landedFace && other.landedFace->IsSameKind(*result.landedFace);
           });
  }));
}

float MultiplierOf(const DiceRollResult& result, RollResults results) {
  const DiceFaceEffect* effect = result.faceInstance ? result.faceInstance->Effect() : nullptr;
  float multiplier = 0;
  if (effect)
    GuardEffect(*result.faceInstance, "CalculateMultiplierBonus",
                [&] { multiplier = effect->CalculateMultiplierBonus(result, results); });
  return multiplier;
}

// Nobody knows beforehand what the face is worth.
bool IsWorthADraw(const DiceRollResult& result) {
  const IChanceEffect* chance = IChanceEffect::Of(result.landedFace);
  return chance && !chance->HasDeterministicValueDespiteChance();
}

void DecideChance(DiceRollResult& result, RollResults results, Luck luck) {
  const IChanceEffect* chance = IChanceEffect::Of(result.landedFace);
  if (!chance) return;
  // Stays set after scoring, so that the preview knows the chance is still open.
  result.hasUnresolvedChance = luck != Luck::Open;
  if (result.hasUnresolvedChance)
    IChanceEffect::Assume(*result.faceInstance, luck);
  else
    GuardEffect(*result.faceInstance, "ResolveChance",
                [&] { chance->ResolveChance(*result.faceInstance, result, results); });
}

}  // namespace

void RollTotals::Add(int points, float multiplier) {
  basePoints = SaturatingAdd(basePoints, points);
  // Adding 5 with 0.5 and then 3 with -1 leaves 8 points and a sum of 0.5.
  multiplierSum += std::max(0.0f, multiplier);
}

int RollTotals::Score() const { return RollScore(basePoints, multiplierSum); }

bool CountsNow(const DiceRollResult& result) { return !result.hasUnresolvedChance || !IsWorthADraw(result); }

std::vector<ActivePassiveEffect> CollectPassiveEffects(std::span<DiceInstanceData* const> allDice,
                                                       RollResults results) {
  std::vector<ActivePassiveEffect> active;
  // Counted once, as it is the same for every passive face.
  const PassiveRoll roll{allDice, CountMatchingFaces(results)};
  ForEachPlacedFace(allDice, [&](const FaceInstancePtr& face, DiceInstanceData&, int) {
    int bonus = 0;
    if (face->Effect())
      GuardEffect(*face, "GetPassiveBonus", [&] { bonus = face->Effect()->GetPassiveBonus(*face, roll); });
    if (bonus > 0) active.push_back({face, bonus});
  });
  return active;
}

void DrawValues(std::span<DiceRollResult> results, Luck luck) {
  for (DiceRollResult& result : results)
    if (result.faceInstance && IsWorthADraw(result)) DecideChance(result, results, luck);
}

void ScoreFace(std::span<DiceRollResult> results, size_t index, Luck luck) {
  DiceRollResult& result = results[index];
  // An empty side keeps the points it came with.
  if (!result.faceInstance) return;
  // The others had theirs settled in DrawValues; doing it again here would draw a second time.
  if (!IsWorthADraw(result)) DecideChance(result, results, luck);
  result.points = 0;
  GuardEffect(*result.faceInstance, "CalculatePoints",
              [&] { result.points = result.landedFace->GetPoints(result, results); });
  result.multiplier = MultiplierOf(result, results);
}

float RecalculateMultipliers(std::span<DiceRollResult> results) {
  float sum = 0;
  for (DiceRollResult& result : results) {
    result.multiplier = MultiplierOf(result, results);
    // Leaves out what Add leaves out, so that the sum agrees with that of SumOf.
    sum += std::max(0.0f, result.multiplier);
  }
  return sum;
}

RollTotals SumOf(RollResults results, const std::vector<ActivePassiveEffect>& passives) {
  RollTotals totals;
  for (const ActivePassiveEffect& passive : passives) totals.Add(passive.bonusAmount, 0);
  for (const DiceRollResult& result : results) totals.Add(result.points, result.multiplier);
  return totals;
}

RollTotals ScoreRoll(std::span<DiceRollResult> results, const std::vector<ActivePassiveEffect>& passives, Luck luck) {
  DrawValues(results, luck);
  for (size_t i = 0; i < results.size(); ++i) ScoreFace(results, i, luck);
  // Its sum isn't needed, as SumOf adds up the stored multipliers.
  RecalculateMultipliers(results);
  // Only after the last question to the effects, as their answers may rest on the assumption.
  for (const DiceRollResult& result : results)
    if (result.hasUnresolvedChance) IChanceEffect::Assume(*result.faceInstance, Luck::Open);
  return SumOf(results, passives);
}

}  // namespace DiceGame
