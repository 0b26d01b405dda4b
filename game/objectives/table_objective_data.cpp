/*
 * Turns an objective's stored kind, difficulty and number into what a given table asks for and
 * into the words that the player reads. GetTarget comes first: GetFormattedDescription takes its
 * number from there, and Write puts it into the unit of the kind, be it money, a multiplier or a
 * plain count. Nothing here changes the record.
 */
#include "game/objectives/table_objective_data.h"

#include "engine/base/numbers.h"

namespace DiceGame {

using enum TableObjectiveType;

std::span<const std::string_view> NamesOf(TableObjectiveType) {
  // In the order of the enumerators, so that the value of each is the index of its name.
  static constexpr std::string_view names[] = {"ReachScoreInSingleRoll",
                                               "RollSameFaceType",
                                               "AccumulatePipsDuringTable",
                                               "SpendPipsDuringTable",
                                               "CompleteDebtInOneRound",
                                               "CompleteTableWithoutPurchases",
                                               "CompleteDebtWithoutSpendingPips",
                                               "BreakFaces",
                                               "ReachMultiplier"};
  return names;
}

std::span<const std::string_view> NamesOf(ObjectiveDifficulty) {
  // GetTitle indexes this by the enumerator's value, so the order must stay that of the enum.
  static constexpr std::string_view names[] = {"Easy", "Medium", "Hard"};
  return names;
}

std::string TableObjectiveData::GetTitle() const {
  return fmt::format("{} Objective", NamesOf(difficulty)[static_cast<size_t>(difficulty)]);
}

int TableObjectiveData::GetTarget(int table) const {
  switch (objectiveType) {
    // A targetValue of 20 asks for 60 at table 3. The product is made in 64 bits, so it can't
    // overflow before it is brought back to an int.
    case ReachScoreInSingleRoll: return Engine::Saturate(std::int64_t{targetValue} * table);
    // Grows by one a table: 4 asks for 7 at table 3.
    case RollSameFaceType: return Engine::SaturatingAdd(targetValue, table);
    // This kind and the next ignore targetValue.
    case CompleteDebtInOneRound: return 1;
    case CompleteTableWithoutPurchases: return 3;
    default: return targetValue;
  }
}

std::string TableObjectiveData::Write(int amount) const {
  if (objectiveType == ReachScoreInSingleRoll) return Engine::Money(amount);
  return objectiveType == ReachMultiplier ? Engine::Fixed(static_cast<float>(amount) / 10, 1) + "x"
                                          : Engine::WithThousands(amount);
}

std::string TableObjectiveData::GetFormattedDescription(int table, std::string_view face) const {
  const int target = GetTarget(table);
  switch (objectiveType) {
    case ReachScoreInSingleRoll: return fmt::format("Earn {} with a single roll", Write(target));
    case RollSameFaceType: return fmt::format("Roll {} {} times", face, target);
    case AccumulatePipsDuringTable: return fmt::format("Accumulate {} pips during this table", target);
    case SpendPipsDuringTable: return fmt::format("Spend {} pips during this table", target);
    case CompleteDebtInOneRound: return "Complete a debt in 1 round";
    // The 3 in this text must agree with the one in GetTarget.
    case CompleteTableWithoutPurchases: return "Complete all 3 debts without purchasing any dice faces";
    case CompleteDebtWithoutSpendingPips:
      return fmt::format("Complete {} debt{} without spending any pips", target, target == 1 ? "" : "s");
    case BreakFaces: return fmt::format("Break {} faces during this table", target);
    case ReachMultiplier: return fmt::format("Achieve {} total multiplier in a single roll", Write(target));
  }
  return "Complete objective";
}

}  // namespace DiceGame
