/*
 * Sets and checks what lies around the debts of a table: rewards for skipping, the objective, the
 * amounts owed and the number of dice. Faces and objectives are built from JSON before the game's
 * systems get them, so a definition that can't be read changes nothing there.
 */
#include "game/dice/dice_roll_system.h"
#include "game/objectives/table_objective_system.h"
#include "game/run/loan_shark_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "tests/player/faces.h"
#include "tests/player/words.h"

// What a table asks and offers between two debts.
namespace DiceGame::Scenarios {

namespace {

const Setting setRewards("rewards", [](Player&, const Json& faces) {
  SkipRewards::Faces rewards;
  for (const Json& face : faces) rewards.push_back(MakeFace(face));
  SkipRewards::Instance().SetNextFaces(std::move(rewards));
});

// Its kind alone stands for the first of the shipped ones.
TableObjectiveData ObjectiveFrom(const Json& value) {
  if (value.is_string()) {
    // The value of the enum is also the position of its name in the list of names.
    for (const TableObjectiveData& shipped : ObjectivePool::Instance().objectives)
      if (NamesOf(shipped.objectiveType)[static_cast<size_t>(shipped.objectiveType)] == value.get<std::string>())
        return shipped;
    // A misspelt kind ends the scenario here instead of being read as a definition.
    throw Failure(fmt::format("there is no objective {}", value.dump()));
  }
  TableObjectiveData objective;
  objective.Read(value, {});
  return objective;
}

const Setting setObjective("objective", [](Player&, const Json& objective) {
  TableObjectiveSystem::Instance().StartObjective(ObjectiveFrom(objective));
});

// The description is dumped as JSON, so a missing one is reported as two quotes and not as the
// empty answer that means success.
const Expectation objective("objective", [](Player&, const Json& expected) {
  const std::string found = TableObjectiveSystem::Instance().GetDescription();
  return found == expected ? "" : Json(found).dump();
});

const Expectation debts("debts", [](Player&, const Json& expected) {
  Json found = Json::array();
  // Debts count from 1, so the first entry expected is debt 1, and the list must cover the whole
  // table in order.
  for (int debt = 1; debt <= LoanSharkSystem::DebtsPerTable; ++debt)
    found.push_back(LoanSharkSystem::Instance().GetDebtOfTable(debt));
  return found == expected ? "" : found.dump();
});

const Expectation dice("dice", [](Player&, const Json& expected) {
  const Json found = DiceRollSystem::Instance().GetAllDiceData().size();
  return found == expected ? "" : found.dump();
});

}  // namespace

}  // namespace DiceGame::Scenarios
