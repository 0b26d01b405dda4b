/*
 * Gives each type of curse its name, description and colour, and loads the pool of curses once.
 * The texts are built on request, so the figures in them follow the curse's own values and the
 * rounds a new debt would have at that moment.
 */
#include "game/tricks/curses/curse_data.h"

#include "engine/base/numbers.h"
#include "engine/storage/content_file.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

using enum CurseType;

// The names stand in the order of the enum's values.
std::span<const std::string_view> NamesOf(CurseType) {
  static constexpr std::string_view names[] = {"HigherDebtCurse", "LockedDiceCurse", "ReducedRoundsCurse"};
  return names;
}

std::string CurseData::GetCurseName() const {
  switch (curseType) {
    case HigherDebtCurse: return "Loan Shark's Greed";
    case LockedDiceCurse: return "Frozen Die";
    case ReducedRoundsCurse: return "Tight Deadline";
  }
  return "";
}

std::string CurseData::GetDescription() const {
  switch (curseType) {
    case HigherDebtCurse:
      // The increase is stored as a fraction: 0.25 is shown as 25%.
      return fmt::format("Each debt costs {}% more. Lasts entire table", Engine::Round(debtIncreasePercent * 100));
    case LockedDiceCurse: return "One die's faces are locked. Lasts entire table";
    case ReducedRoundsCurse: {
      // At least one round is shown: 3 rounds less 1 reads "2 rounds", 3 less 5 reads "1 round".
      const int rounds = std::max(1, LoanSharkSystem::Instance().GetRoundsOfNewDebt() - roundsReduction);
      return fmt::format("{} round{} per debt. Lasts entire table", rounds, rounds == 1 ? "" : "s");
    }
  }
  return "";
}

Engine::Color CurseData::GetColor() const {
  switch (curseType) {
    case HigherDebtCurse: return {0.8f, 0.2f, 0.2f, 1};
    case LockedDiceCurse: return {0.4f, 0.4f, 0.5f, 1};
    case ReducedRoundsCurse: return {0.6f, 0.2f, 0.6f, 1};
  }
  return {};
}

const CursePool& CursePool::Instance() {
  static const auto pool = Engine::LoadContent<CursePool>("curses.json");
  return pool;
}

}  // namespace DiceGame
