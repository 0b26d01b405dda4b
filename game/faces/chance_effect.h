#pragma once

#include <string>

#include "game/faces/roll_results.h"

namespace DiceGame {

class DiceFaceData;
class DiceFaceInstance;

// What an open chance may still bring.
struct ChanceEffectInfo {
  // The face that carries it, and how many do.
  std::string effectName{};
  int count = 0;
  bool isMultiplier = false;
  bool isBonus = false;
  // 0 where there is no single one.
  int chancePercent = 0;
  std::string chanceDescription{};
  // Coins or multiplier at stake.
  float potentialValue = 0;
};

enum class Luck { Open, Bad, Good };

// An effect whose outcome is drawn once a turn, before the roll is scored, and kept in the face.
class IChanceEffect {
 public:
  virtual ~IChanceEffect() = default;

  // Draws this turn's outcome and stores it in the instance.
  virtual void ResolveChance(DiceFaceInstance& instance, const DiceRollResult& result,
                             RollResults allResults) const = 0;
  // The coins that the face will probably score while the draw is open, its own among them, and its multiplier.
  virtual int GetExpectedValue(const DiceRollResult&, RollResults) const { return 0; }
  virtual float GetExpectedMultiplier(const DiceRollResult&, RollResults) const { return 0; }
  // True when the preview counts the face although its outcome is open.
  virtual bool HasDeterministicValueDespiteChance() const { return false; }
  // Pips that the draw brings at once, while its luck is only assumed: faces that are scored later may count them.
  virtual int GetAssumedPips(const DiceFaceInstance&) const { return 0; }
  // For the preview; without name and count.
  virtual ChanceEffectInfo DescribeChance(const DiceRollResult& result) const;
  // What the player reads once it is drawn; empty where coins or a multiplier say it already.
  virtual std::string GetOutcomeMessage(const DiceFaceInstance&, RollResults) const { return ""; }

  static const IChanceEffect* Of(const DiceFaceData* face);
  // Lets all questions about the face hear that its draw turned out like this, whatever was drawn, until they hear
  // Open.
  static void Assume(DiceFaceInstance& instance, Luck luck);

 protected:
  static Luck AssumedLuck(const DiceFaceInstance& instance);
};

}  // namespace DiceGame
