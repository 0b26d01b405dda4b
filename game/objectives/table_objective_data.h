#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

enum class TableObjectiveType {
  ReachScoreInSingleRoll,
  RollSameFaceType,
  AccumulatePipsDuringTable,
  SpendPipsDuringTable,
  CompleteDebtInOneRound,
  CompleteTableWithoutPurchases,
  CompleteDebtWithoutSpendingPips,
  BreakFaces,
  ReachMultiplier
};
std::span<const std::string_view> NamesOf(TableObjectiveType);

enum class ObjectiveDifficulty { Easy, Medium, Hard };
std::span<const std::string_view> NamesOf(ObjectiveDifficulty);

// A side goal that a table may set; some of them grow with the table's number.
class TableObjectiveData final : public Engine::Record {
 public:
  TableObjectiveType objectiveType = Bind(&objectiveType, "objectiveType");
  ObjectiveDifficulty difficulty = Bind(&difficulty, "difficulty", ObjectiveDifficulty::Medium);
  // How much or how many. For ReachMultiplier ten times the multiplier: 25 is 2.5.
  int targetValue = Bind(&targetValue, "targetValue", 0, Engine::AtLeast(0));

  std::string GetTitle() const;
  int GetTarget(int table) const;
  // An amount of what it counts: "$20", "2.5x", "13"
  std::string Write(int amount) const;
  // `face` is the one that must be rolled, once it is known.
  std::string GetFormattedDescription(int table, std::string_view face = "the same face type") const;
};

}  // namespace DiceGame
