/*
 * Registers scenario words that set and check the run's money, debts, rounds and state. The
 * constants have no callers here: constructing one enters its function in the table of its kind of
 * word, so the name "table" can serve as a setting and as an expectation side by side. The step
 * "set" hands each value to the setting of that name, and the expectations share Equals, which
 * asks the game at the moment of the check.
 */
#include "game/flow/game_state_manager.h"
#include "game/flow/turn/turn_rules.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "tests/player/words.h"

// The purse, the debts and the turn.
namespace DiceGame::Scenarios {

namespace {

LoanSharkSystem& Shark() { return LoanSharkSystem::Instance(); }

// Keeps the number of the debt and changes only the table, as "debtNumber" does the other way
// round.
const Setting setTable("table", [](Player&, const Json& table) {
  Shark().GoToDebt(table.get<int>(), Shark().GetCurrentDebtInTable());
});
const Setting setDebtNumber("debtNumber", [](Player&, const Json& debt) {
  Shark().GoToDebt(Shark().GetCurrentTable(), debt.get<int>());
});
const Setting setRounds("rounds", [](Player&, const Json& rounds) { Shark().SetRoundsRemaining(rounds.get<int>()); });
const Setting setCoins("coins", [](Player&, const Json& coins) { ScoreSystem::Instance().SetScore(coins.get<int>()); });
const Setting setPips("pips", [](Player&, const Json& pips) { CurrencySystem::Instance().SetPips(pips.get<int>()); });

const Step set("set", [](Player& player, const Json& values) {
  // Checks each name before the first change, so a misspelt one throws while the game is still
  // untouched.
  for (const auto& [name, value] : values.items())
    if (!Setting::All().contains(name)) throw Failure(fmt::format("{} can't be set", name));
  // A new debt comes first, whatever the order in the scenario: it has all its rounds again.
  const auto change = [&](const std::string& name) {
    if (values.contains(name)) Setting::All().at(name)(player, values[name]);
  };
  // Each of these two keeps the other's half. From debt 1 of table 1, a scenario with table 2 and
  // debtNumber 3 goes to debt 1 of table 2, then to debt 3 of table 2.
  change("table");
  change("debtNumber");
  for (const auto& [name, value] : values.items())
    if (name != "table" && name != "debtNumber") change(name);
  return "";
});

// Compares as JSON and answers with the dump. A found empty text is dumped as two quotes, so a
// mismatch can't pass for the empty answer that means success.
Expectation::Function Equals(std::function<Json()> find) {
  return [find = std::move(find)](Player&, const Json& expected) {
    const Json found = find();
    return found == expected ? "" : found.dump();
  };
}

const Expectation coins("coins", Equals([] { return ScoreSystem::Instance().GetCurrentScore(); }));
const Expectation pips("pips", Equals([] { return CurrencySystem::Instance().GetCurrentPips(); }));
const Expectation debt("debt", Equals([] { return Shark().GetCurrentLoanAmount(); }));
const Expectation table("table", Equals([] { return Shark().GetCurrentTable(); }));
const Expectation debtNumber("debtNumber", Equals([] { return Shark().GetCurrentDebtInTable(); }));
const Expectation rounds("rounds", Equals([] { return Shark().GetRoundsRemaining(); }));
const Expectation state("state", Equals([] { return RulesOf(GameStateManager::Instance().GetCurrentState()).name; }));

}  // namespace

}  // namespace DiceGame::Scenarios
