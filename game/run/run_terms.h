#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

// What a run costs and pays before any rule bends it: content/run.json. The defaults serve where the file doesn't.
class RunTerms final : public Engine::Record {
 public:
  // Loaded at first use.
  static const RunTerms& Instance();
  // Off, the defaults hold: tests play by them, so that none breaks when designers change a figure.
  static inline bool readsFile = true;

  // Rounds that a debt grants.
  int roundsToPayLoan = Bind(&roundsToPayLoan, "roundsToPayLoan", 4, Engine::AtLeast(1));
  // Coins due for the first debt of a run; all later ones grow from it.
  int baseLoanAmount = Bind(&baseLoanAmount, "baseLoanAmount", 28, Engine::AtLeast(1));
  // Growth from each debt to the next, over the whole run: 0.15 is 15 % more.
  float debtPercentageIncrease = Bind(&debtPercentageIncrease, "debtPercentageIncrease", 0.15f, Engine::AtLeast(0));
  // Growth from each table to the next, on top of that.
  float tablePercentageIncrease = Bind(&tablePercentageIncrease, "tablePercentageIncrease", 0.2f, Engine::AtLeast(0));
  // What the collector takes beyond the others.
  float collectorDebtAdditionalIncrease =
      Bind(&collectorDebtAdditionalIncrease, "collectorDebtAdditionalIncrease", 0.1f, Engine::AtLeast(0));
  int tablesToCompleteRun = Bind(&tablesToCompleteRun, "tablesToCompleteRun", 10, Engine::AtLeast(1));
  bool enableEndlessMode = Bind(&enableEndlessMode, "enableEndlessMode", true);

  // Pips for each completed round.
  int pipsPerRound = Bind(&pipsPerRound, "pipsPerRound", 1, Engine::AtLeast(0));
  // Pips for covering a debt with its very first roll, however many rounds it has; the usual four leave three.
  int threeRoundsRemainingBonus = Bind(&threeRoundsRemainingBonus, "threeRoundsRemainingBonus", 3, Engine::AtLeast(0));
  // Pips.
  int baseRerollCost = Bind(&baseRerollCost, "baseRerollCost", 2, Engine::AtLeast(0));
};

}  // namespace DiceGame
