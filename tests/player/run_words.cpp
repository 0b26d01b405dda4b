#include "game/flow/game_state_manager.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "tests/player/words.h"

// The purse, the debts and the turn.
namespace DiceGame::Scenarios {

namespace {

LoanSharkSystem& Shark() { return LoanSharkSystem::Instance(); }

// Changed in this order, whatever the order in the scenario: a new debt has all its rounds again.
const std::vector<std::pair<std::string, std::function<void(int)>>> Settings = {
    {"table", [](int table) { Shark().GoToDebt(table, Shark().GetCurrentDebtInTable()); }},
    {"debtNumber", [](int debt) { Shark().GoToDebt(Shark().GetCurrentTable(), debt); }},
    {"rounds", [](int rounds) { Shark().SetRoundsRemaining(rounds); }},
    {"coins", [](int coins) { ScoreSystem::Instance().SetScore(coins); }},
    {"pips", [](int pips) { CurrencySystem::Instance().SetPips(pips); }},
};

const Step set("set", [](Player&, const Json& values) {
  size_t known = 0;
  for (const auto& [name, change] : Settings)
    if (values.contains(name)) {
      change(values[name].get<int>());
      ++known;
    }
  if (known < values.size()) throw Failure("one of these can't be set");
  return "";
});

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
