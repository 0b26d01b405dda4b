/*
 * Gives achievements their wording and checks whether their content makes sense. One table,
 * indexed by type, supplies the type names, the objective templates and the rule for isCumulative,
 * so that texts, names and checks agree. Title and description give way to placeholders while a
 * hidden achievement is locked. The objective texts come from the description or, where that is
 * too short, from the table.
 */
#include "game/services/achievement_data.h"

#include <fmt/format.h>

#include <array>

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"

namespace DiceGame {

namespace {

struct TypeInfo {
  std::string_view name;
  bool isCumulative;
  // The objective in general, and where the target is 1. Without one, the achievement describes itself.
  std::string_view objective;
  // Takes the general wording if none is given, which works only while it is declared after
  // `objective`.
  std::string_view single = objective;
};

// In the order of the types.
constexpr std::array<TypeInfo, 19> Infos{{
    {"ReachScore", false, "Earn ${} in one game"},
    {"HighestRollScore", false, "Earn ${} in one roll"},
    {"CompleteTable", false, "Complete Table {}"},
    {"CompleteDebt", true, "Complete {} debts", "Complete a debt"},
    {"ReachRound", false, "Reach Round {}"},
    {"AccumulatePips", true, "Accumulate {} pips total"},
    {"SpendPips", true, "Spend {} pips total"},
    {"OwnDice", false, "Own {} dice at once", "Own a dice"},
    {"RollAllSameValue", false, "Roll all dice with the same value"},
    {"RollAllDifferent", false, "Roll all dice with different values"},
    {"CollectFaces", true, "Collect {} unique faces"},
    {"CollectRareFaces", true, "Collect {} rare faces", "Collect a rare face"},
    {"UseEffect", false, "Use effects {} times"},
    {"RerollShop", true, "Reroll the shop {} times", "Reroll the shop"},
    {"PurchaseFaces", true, "Purchase {} faces"},
    {"WinWithoutRotating", false, "Complete a debt without rotating dice"},
    {"CompleteDebtEarly", false, "Complete a debt before the final round"},
    {"SurviveBossRound", true, "Complete a collector's debt"},
    {"Custom", false, ""},
}};

// The enum value is the index, so a new type needs its row at the same place; at() throws for a
// value outside the table.
const TypeInfo& InfoOf(AchievementType type) { return Infos.at(static_cast<size_t>(type)); }

// Shorter descriptions are names rather than objectives.
constexpr size_t LongestName = 10;

}  // namespace

std::span<const std::string_view> NamesOf(AchievementDifficulty) {
  static constexpr std::array<std::string_view, 5> names{"Tier1", "Tier2", "Tier3", "Tier4", "Tier5"};
  return names;
}

std::span<const std::string_view> NamesOf(AchievementType) {
  // Taken from the table at first use, so the names follow its order without a second list.
  static const auto names = [] {
    std::array<std::string_view, Infos.size()> all;
    std::ranges::transform(Infos, all.begin(), &TypeInfo::name);
    return all;
  }();
  return names;
}

std::string AchievementData::GetTitle(bool isUnlocked) const { return isHidden && !isUnlocked ? "???" : title; }

std::string AchievementData::GetDescription(bool isUnlocked) const {
  return isHidden && !isUnlocked ? "Hidden achievement" : description;
}

std::string AchievementData::GetObjectiveText() const {
  if (description.size() > LongestName) return description;
  const TypeInfo& info = InfoOf(type);
  if (info.objective.empty()) return description.empty() ? title : description;
  // CompleteDebt gives "Complete a debt" for a target of 1 and "Complete 5 debts" for 5. Templates
  // without a placeholder ignore the number.
  return fmt::format(fmt::runtime(targetValue == 1 ? info.single : info.objective), Engine::WithThousands(targetValue));
}

std::string AchievementData::GetObjectiveTextWithProgress(int currentProgress) const {
  // A target of 1 is either met or not, so numbers would add nothing.
  if (targetValue == 1) return GetObjectiveText();
  if (isCumulative) return fmt::format("{} ({}/{})", GetObjectiveText(), currentProgress, targetValue);
  return fmt::format("{} (Best: {})", GetObjectiveText(), currentProgress);
}

std::string AchievementData::FindFault() const {
  if (!Engine::HasIcon(icon)) return fmt::format("icon: \"{}\" doesn't exist", icon);
  if (type == AchievementType::UseEffect) return "type: nothing reports UseEffect";
  // Both sides are equal in two cases: Custom without a key, or another type with one.
  if ((type == AchievementType::Custom) == customKey.empty())
    return "customKey: belongs to Custom, and to nothing else";
  const TypeInfo& info = InfoOf(type);
  // UpdateProgress keeps the best value or the last one by this flag, so it must fit the way the
  // type is measured. Custom is free to choose.
  if (type != AchievementType::Custom && isCumulative != info.isCumulative)
    return fmt::format("isCumulative: must be {} for {}", info.isCumulative, info.name);
  return "";
}

}  // namespace DiceGame
