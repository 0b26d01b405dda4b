/*
 * Checks the objectives a table sets: when they are met or missed, what they pay and how they
 * describe themselves. Most tests put the loan shark at a chosen debt, start one objective by hand
 * and then raise the events or make the payments that a real game would bring, without throwing
 * dice. Table and debt matter throughout, because they decide the target and how many chances are
 * left. The last test reads the shipped pool of objectives and checks its contents.
 */
#include "game/objectives/table_objective_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/storage/content_file.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/faces/dice_face_database.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_rule.h"
#include "game/run/score_system.h"
#include "game/scoring/face_evolution_system.h"
#include "game/shop/shop_system.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using enum TableObjectiveType;

namespace {

TableObjectiveData Objective(TableObjectiveType type, int target) {
  TableObjectiveData objective;
  objective.objectiveType = type;
  objective.targetValue = target;
  return objective;
}

struct Objectives : testing::Test {
  Objectives() { run.Wait(0.1f); }

  // As if this debt's coins had come with its first roll, or later.
  void Pay(bool inFirstRound = false) {
    // An extra round before the coins arrive makes the debt take two rounds; without it the debt
    // is paid in its first.
    if (!inFirstRound) shark.IncrementRound();
    score.SetScore(shark.GetCurrentLoanAmount());
    shark.IncrementRound();
    shark.CompletePaymentAfterReveal(shark.GetCurrentLoanAmount());
    // When the payment leaves no running loan, the next debt is started here, so Pay can be called
    // several times in a row.
    if (!shark.HasActiveLoan()) shark.ActivateInitializedDebt();
  }

  PaperRun run;
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  ScoreSystem& score = ScoreSystem::Instance();
  CurrencySystem& purse = CurrencySystem::Instance();
  TableObjectiveSystem& objectives = TableObjectiveSystem::Instance();
};

TEST_F(Objectives, EachIsMetByWhatItsSentenceSaysAndByNothingLess) {
  const DiceFaceData& face = *DiceFaceDatabase::Instance().GetAllFaces()[0];
  DiceInstanceData& die = *FaceApplicationSystem::Instance().GetAllDice()[0];
  const struct {
    TableObjectiveType type;
    int target;
    std::string sentence;
    // Both run on the same objective, one after the other, so enough only has to add what
    // tooLittle left open.
    std::function<void()> tooLittle, enough;
  } cases[] = {
      {ReachScoreInSingleRoll, 50, "Earn $50 with a single roll",
       [&] {
         // Two rolls of 49 make 98, but neither reaches 50 alone.
         score.FireRollScoreCalculated(49, 0, 49);
         score.FireRollScoreCalculated(49, 0, 49);
       },
       [&] { score.FireRollScoreCalculated(50, 0, 50); }},
      // 1 and the sum: the factor that the player reads.
      {ReachMultiplier, 25, "Achieve 2.5x total multiplier in a single roll",
       [&] { score.FireRollScoreCalculated(1, 1.4f, 2); }, [&] { score.FireRollScoreCalculated(1, 1.5f, 3); }},
      {SpendPipsDuringTable, 4, "Spend 4 pips during this table",
       [&] {
         // 3 spent, 2 given back and 2 spent are 3 in all, one short of 4. Refunds must lower the
         // count, or this would already be 5.
         purse.SetPips(20);
         purse.SpendPips(3);
         purse.RefundPips(2);
         purse.SpendPips(2);
       },
       [&] { purse.SpendPips(1); }},
      {BreakFaces, 2, "Break 2 faces during this table",
       [&] { FaceEvolutionSystem::Instance().OnFaceBroke.Raise(die, 0, face); },
       [&] { FaceEvolutionSystem::Instance().OnFaceBroke.Raise(die, 0, face); }},
      {CompleteDebtInOneRound, 0, "Complete a debt in 1 round", [&] { Pay(); }, [&] { Pay(true); }},
      {CompleteDebtWithoutSpendingPips, 1, "Complete 1 debt without spending any pips",
       [&] {
         // A single pip spoils the first debt; the next one, paid with nothing spent, meets the
         // objective.
         purse.SetPips(5);
         purse.SpendPips(1);
         Pay();
       },
       [&] { Pay(); }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.sentence);
    // Payments of an earlier case move the debt on, so each case begins at the first debt of table
    // 1 again.
    shark.GoToDebt(1, 1);
    objectives.StartObjective(Objective(each.type, each.target));
    EXPECT_EQ(objectives.GetDescription(), each.sentence);
    each.tooLittle();
    EXPECT_FALSE(objectives.IsObjectiveCompleted());
    each.enough();
    EXPECT_TRUE(objectives.IsObjectiveCompleted());
  }
}

TEST_F(Objectives, GrowWithTheTableAndPayOnce) {
  shark.GoToDebt(3, 1);
  objectives.StartObjective(Objective(ReachScoreInSingleRoll, 50));
  // The target of 50 is multiplied by the table: 50 * 3 = 150.
  EXPECT_EQ(objectives.GetTargetValue(), 150);
  purse.SetPips(0);
  // Rolls of 150 and 151 both reach the target, yet the 3 pips come only once.
  for (int i = 0; i < 2; ++i) score.FireRollScoreCalculated(150 + i, 0, 150 + i);
  EXPECT_EQ(purse.GetCurrentPips(), 3);
}

TEST_F(Objectives, AreMissedAsSoonAsTheDebtsThatAreLeftDontSuffice) {
  shark.GoToDebt(1, 1);
  objectives.StartObjective(Objective(CompleteDebtWithoutSpendingPips, 1));
  purse.SetPips(5);
  purse.SpendPips(1);
  Pay();
  // The first debt was spoiled by a spent pip, but the second is still ahead and one is enough.
  EXPECT_FALSE(objectives.IsObjectiveMissed());
  purse.SpendPips(1);
  EXPECT_TRUE(objectives.IsObjectiveMissed());
  // Giving the pip back makes the second debt count again, so a miss isn't final while the debt
  // runs.
  purse.RefundPips(1);
  EXPECT_FALSE(objectives.IsObjectiveMissed());
  shark.SkipCurrentDebt();
  EXPECT_TRUE(objectives.IsObjectiveMissed()) << "the collector's debt doesn't count";
  // Keeps new objectives from being drawn, so that met speaks only of the one this test started.
  objectives.drawsObjectives = false;
  int met = 0;
  objectives.OnObjectiveCompleted.Subscribe(&objectives, [&](int) { ++met; });
  Pay();
  EXPECT_EQ(met, 0);
}

TEST_F(Objectives, SayWhetherTheRunningDebtIsNeeded) {
  const struct {
    TableObjectiveType type;
    int target, debt;
    // Used for two checks that must agree: whether the debt is said to be needed, and whether
    // skipping it makes the objective missed.
    bool isNeeded;
  } cases[] = {{CompleteTableWithoutPurchases, 0, 1, true},    {CompleteDebtWithoutSpendingPips, 2, 1, true},
               {CompleteDebtWithoutSpendingPips, 1, 1, false}, {CompleteDebtWithoutSpendingPips, 1, 2, true},
               {CompleteDebtInOneRound, 0, 2, false},          {SpendPipsDuringTable, 8, 2, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(fmt::format("type {}, debt {}", static_cast<int>(each.type), each.debt));
    // The debt decides as much as the type does. One debt without spending can still be done on
    // the second when the first is skipped, but nothing is left after the second, so there it is
    // needed.
    shark.GoToDebt(1, each.debt);
    objectives.StartObjective(Objective(each.type, each.target));
    EXPECT_EQ(objectives.NeedsCurrentDebt(), each.isNeeded);
    shark.SkipCurrentDebt();
    EXPECT_EQ(objectives.IsObjectiveMissed(), each.isNeeded);
  }
}

TEST_F(Objectives, ADebtInOneRoundIsMissedWithTheCollectorsFirstRoll) {
  shark.GoToDebt(1, 3);
  objectives.StartObjective(Objective(CompleteDebtInOneRound, 0));
  EXPECT_FALSE(objectives.IsObjectiveMissed());
  // One round is over and the debt isn't paid. As it was the last of the table, no other can be
  // done in one round.
  shark.IncrementRound();
  EXPECT_TRUE(objectives.IsObjectiveMissed());
}

TEST_F(Objectives, PromiseDoublePipsOnlyForWhatCanBeMetBeforeTheyAreOver) {
  struct DoubledPips final : RunRule {
    DoubledPips() : RunRule(RuleSource::Boon) {}
    // Doubles pips and passes other amounts through unchanged.
    int Change(Amount amount, int value) const override { return amount == Amount::Pips ? 2 * value : value; }
  };
  Engine::World::Current().Create("Favour", nullptr, [](Engine::Object& object) { object.Add<DoubledPips>(); });
  shark.GoToDebt(1, 1);
  objectives.StartObjective(Objective(CompleteDebtWithoutSpendingPips, 1));
  // The reward of 3 is doubled to 6 for a target of one debt. With two debts to complete, the
  // plain 3 is promised.
  EXPECT_EQ(objectives.GetPipReward(), 6);
  objectives.StartObjective(Objective(CompleteDebtWithoutSpendingPips, 2));
  EXPECT_EQ(objectives.GetPipReward(), 3);
}

TEST_F(Objectives, BeginWithTheFirstDebtOfTheirTable) {
  shark.GoToDebt(1, 3);
  score.SetScore(shark.GetCurrentLoanAmount());
  // This pays the last debt of table 1, and the next one waits until StartDeferredDebt. In between
  // there must be no objective at all, so purchases made there can't count against table 2.
  shark.CompletePaymentAfterReveal(shark.GetCurrentLoanAmount());
  EXPECT_EQ(objectives.GetCurrentObjective(), nullptr) << "what the back room takes counts for none";
  shark.StartDeferredDebt();
  EXPECT_NE(objectives.GetCurrentObjective(), nullptr);
  EXPECT_EQ(objectives.GetObjectiveTableNumber(), 2);
}

TEST_F(Objectives, AllThreeDebtsCountWithoutPurchasesButSkippedOnesDont) {
  const auto face = std::make_shared<DiceFaceInstance>(*DiceFaceDatabase::Instance().GetAllFaces()[0]);
  shark.GoToDebt(2, 1);
  objectives.StartObjective(Objective(CompleteTableWithoutPurchases, 0));
  Pay();
  ShopSystem::Instance().OnFacePurchased.Raise(face);
  // A purchase wipes out the progress of the debt already paid, and the refund brings it back to
  // 1.
  EXPECT_EQ(objectives.GetCurrentProgress(), 0);
  EXPECT_TRUE(objectives.IsObjectiveMissed());
  ShopSystem::Instance().OnPurchaseRefunded.Raise(face, 1);
  EXPECT_EQ(objectives.GetCurrentProgress(), 1);
  EXPECT_FALSE(objectives.IsObjectiveMissed());
  // Skips the second debt. The third is still paid below, but two of three debts must not meet the
  // objective.
  shark.SkipCurrentDebt();
  EXPECT_TRUE(objectives.IsObjectiveMissed());
  objectives.drawsObjectives = false;
  int met = 0;
  objectives.OnObjectiveCompleted.Subscribe(&objectives, [&](int) { ++met; });
  Pay();
  EXPECT_EQ(met, 0);

  // The payment above ended table 2, so these three debts are the whole of the next table.
  objectives.StartObjective(Objective(CompleteTableWithoutPurchases, 0));
  for (int debt = 1; debt <= 3; ++debt) Pay();
  EXPECT_EQ(met, 1);
}

TEST_F(Objectives, TheSameFaceIsTheFirstThatLands) {
  const auto faces = DiceFaceDatabase::Instance().GetAllFaces();
  objectives.StartObjective(Objective(RollSameFaceType, 2));
  // Raises the event of a settled roll with one result for each entry; a null entry is a die that
  // shows no face.
  const auto settle = [&](std::vector<const DiceFaceData*> landed) {
    std::vector<DiceRollResult> results(landed.size());
    for (size_t i = 0; i < landed.size(); ++i) results[i].landedFace = landed[i];
    DiceRollSystem::Instance().OnAllDiceSettled.Raise(results);
  };
  settle({nullptr, nullptr});
  EXPECT_THAT(objectives.GetRules(), testing::HasSubstr("Your next throw decides which face"));
  // The empty side is passed over and faces[0] comes first, so it becomes the face to roll, and
  // this landing counts as the first of three.
  settle({nullptr, faces[0], faces[1]});
  EXPECT_THAT(objectives.GetRules(), testing::HasSubstr(faces[0]->title));
  EXPECT_EQ(objectives.GetDescription(), fmt::format("Roll {} 3 times", faces[0]->title));
  // Three of another face add nothing. The two that follow complete it: 1 + 0 + 2 = 3.
  settle({faces[1], faces[1], faces[1]});
  EXPECT_EQ(objectives.GetCurrentProgress(), 1);
  settle({faces[0], faces[0]});
  EXPECT_TRUE(objectives.IsObjectiveCompleted());
}

TEST(ObjectivePool, WhatShipsIsSoundAndPossible) {
  ObjectivePool pool;
  EXPECT_TRUE(Engine::ReadContent("objectives.json", pool).empty());
  EXPECT_GE(pool.objectives.size(), 15u);
  std::set<TableObjectiveType> kinds;
  for (const TableObjectiveData& objective : pool.objectives) {
    kinds.insert(objective.objectiveType);
    EXPECT_GT(objective.GetTarget(1), 0) << objective.GetFormattedDescription(1);
  }
  // The set drops repeated types, so equal sizes mean that each type there is has at least one
  // objective in the pool.
  EXPECT_EQ(kinds.size(), NamesOf(ReachMultiplier).size());
}

}  // namespace
