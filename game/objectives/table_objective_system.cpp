/*
 * Follows one side goal through a table. Activated subscribes to the loan shark, score, purse,
 * dice and shop; their handlers pass amounts to Add, which sums, or to Reach, which keeps the
 * best, and both drop what isn't of the objective's kind. SetProgress then tells listeners and
 * lets Complete pay. The first debt of a table clears everything and may draw a new goal. Whether
 * a goal is missed isn't stored but worked out from the progress and the debts that are left.
 */
#include "game/objectives/table_objective_system.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/storage/content_file.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_rule.h"
#include "game/run/score_system.h"
#include "game/scoring/face_evolution_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

using enum TableObjectiveType;

const ObjectivePool& ObjectivePool::Instance() {
  static const auto pool = Engine::LoadContent<ObjectivePool>("objectives.json");
  return pool;
}

int ObjectivePool::GetReward(ObjectiveDifficulty difficulty) const {
  if (difficulty == ObjectiveDifficulty::Easy) return easyPipReward;
  return difficulty == ObjectiveDifficulty::Hard ? hardPipReward : mediumPipReward;
}

void TableObjectiveSystem::Activated() {
  auto& shark = LoanSharkSystem::Instance();
  shark.OnTableChanged.SubscribeWhileActive(this, &TableObjectiveSystem::HandleTable);
  shark.OnDebtStarted.SubscribeWhileActive(this, [this](int) { pipsSpentOnDebt = 0; });
  shark.OnPaymentMade.SubscribeWhileActive(this, [this](int) { HandlePayment(); });

  auto& score = ScoreSystem::Instance();
  score.OnRollScoreCalculated.SubscribeWhileActive(this, [this](int roll) { Reach(ReachScoreInSingleRoll, roll); });
  // The factor that the player reads beside his roll.
  score.OnScoreCalculatedWithMultiplier.SubscribeWhileActive(this, [this](int, float multiplierSum, int) {
    // In tenths, as targetValue is: a sum of 1.5 gives 10 * (1 + 1.5) = 25, shown as 2.5x. A
    // negative sum counts as none, so the least is 10.
    Reach(ReachMultiplier, Engine::Round(10 * (1 + std::max(multiplierSum, 0.0f))));
  });

  auto& purse = CurrencySystem::Instance();
  purse.OnPipsEarned.SubscribeWhileActive(this, [this](int pips) { Add(AccumulatePipsDuringTable, pips); });
  purse.OnPipsSpent.SubscribeWhileActive(this, &TableObjectiveSystem::CountSpentPips);
  // A refund is negative spending, so it takes back both the debt's count and the progress of
  // SpendPipsDuringTable.
  purse.OnPipsRefunded.SubscribeWhileActive(this, [this](int pips) { CountSpentPips(-pips); });

  DiceRollSystem::Instance().OnAllDiceSettled.SubscribeWhileActive(this, &TableObjectiveSystem::CountLandedFaces);
  FaceEvolutionSystem::Instance().OnFaceBroke.SubscribeWhileActive(
      this, [this](DiceInstanceData&, int, const DiceFaceData&) { Add(BreakFaces, 1); });
  auto& shop = ShopSystem::Instance();
  shop.OnFacePurchased.SubscribeWhileActive(this, [this](const FaceInstancePtr&) { CountPurchase(1); });
  shop.OnPurchaseRefunded.SubscribeWhileActive(this, [this](const FaceInstancePtr&, int) { CountPurchase(-1); });
}

std::string TableObjectiveSystem::GetDescription() const {
  if (!objective) return "";
  // A throw sets trackedFace whatever the objective is, but only the text of RollSameFaceType
  // names it.
  return trackedFace ? objective->GetFormattedDescription(table, trackedFace->title)
                     : objective->GetFormattedDescription(table);
}

std::string TableObjectiveSystem::GetRules() const {
  if (!objective) return "";
  switch (objective->objectiveType) {
    case AccumulatePipsDuringTable: return "Every pip that you earn counts, also if you spend it.";
    case BreakFaces: return "Only faces that leave an empty side count.";
    case CompleteDebtInOneRound: return "Cover it with its first roll. It counts once it is paid.";
    case CompleteDebtWithoutSpendingPips:
      return "What you spend between two debts counts for the next one. The collector's debt doesn't count.";
    case RollSameFaceType:
      return (trackedFace ? "" : "Your next throw decides which face: the first one that lies on top. ") +
             fmt::format(
                 "Each throw and reroll counts the dice with {} on top, also those that stayed as they were. "
                 "Dice that you turn to it don't count.",
                 trackedFace ? "<b>" + trackedFace->title + "</b>" : "it");
    default: return "";
  }
}

std::string TableObjectiveSystem::GetProgressText() const {
  // Comes first because a missed objective still has a progress. Without an objective this is
  // false and the text stays empty.
  if (IsObjectiveMissed()) return "Missed";
  return objective ? fmt::format("{} / {}", objective->Write(progress), objective->Write(GetTargetValue())) : "";
}

int TableObjectiveSystem::GetPipReward() const {
  if (isCompleted) return paidPips;
  if (!objective) return 0;
  // The back room's favours are over with the next payment.
  const int current = LoanSharkSystem::Instance().GetCurrentDebtInTable();
  // A forecast: the full gain if the current debt alone can still meet the goal, otherwise the
  // gain without boons. Kinds that don't hang on debts take the first way.
  return CanBeMetIn(current, current) ? CurrencySystem::GainOf(GetReward())
                                      : RuledBefore(RuleSource::Boon, Amount::Pips, GetReward());
}

// Needs an objective; callers check that first.
bool TableObjectiveSystem::CanCount(int debt) const {
  const auto& shark = LoanSharkSystem::Instance();
  const bool isCurrent = debt == shark.GetCurrentDebtInTable();
  switch (objective->objectiveType) {
    case CompleteDebtInOneRound:
      // A later debt is still open. The current one counts if it was covered in round 1, or if it
      // isn't covered and no round has begun.
      return !isCurrent || (shark.IsDebtSatisfied() ? shark.GetRoundSatisfied() == 1 : shark.GetCurrentRound() == 0);
    case CompleteDebtWithoutSpendingPips:
      // The last debt number never counts, in line with HandlePayment, which leaves out the
      // collector's debt. Spent pips spoil only the current debt.
      return debt < LoanSharkSystem::DebtsPerTable && !(isCurrent && pipsSpentOnDebt > 0);
    // CompleteTableWithoutPurchases: one face that was bought and not given back rules out every
    // debt.
    default: return purchasesOfTable == 0;
  }
}

bool TableObjectiveSystem::CanBeMetIn(int firstDebt, int lastDebt) const {
  const TableObjectiveType type = objective->objectiveType;
  if (type != CompleteDebtInOneRound && type != CompleteDebtWithoutSpendingPips &&
      type != CompleteTableWithoutPurchases)
    return true;
  // Takes the best case, in which each debt that can count will. With a target of 3, a progress of
  // 1 and no purchases, debts 2 to 3 give 3 and suffice; debt 3 alone gives 2 and doesn't. An
  // empty range leaves the progress as it is.
  int most = progress;
  for (int debt = firstDebt; debt <= lastDebt; ++debt) most += CanCount(debt);
  return most >= GetTargetValue();
}

bool TableObjectiveSystem::IsObjectiveMissed() const {
  const int current = LoanSharkSystem::Instance().GetCurrentDebtInTable();
  return objective && !isCompleted && !CanBeMetIn(current, LoanSharkSystem::DebtsPerTable);
}

bool TableObjectiveSystem::NeedsCurrentDebt() const {
  const int next = LoanSharkSystem::Instance().GetCurrentDebtInTable() + 1;
  // Still possible with the current debt but not from the next one on, so skipping the current one
  // would lose it.
  return objective && !isCompleted && !IsObjectiveMissed() && !CanBeMetIn(next, LoanSharkSystem::DebtsPerTable);
}

// Leaves trackedFace and paidPips: StartObjective clears the first, and the second is read only
// once isCompleted is set, after Complete has renewed it.
void TableObjectiveSystem::Reset() {
  objective.reset();
  isCompleted = false;
  table = progress = purchasesOfTable = paidDebtsOfTable = pipsSpentOnDebt = 0;
}

void TableObjectiveSystem::HandleTable(int newTable, int debt) {
  // Later debts of the table keep its objective and its counts.
  if (debt != 1) return;
  Reset();
  table = newTable;
  // A table announces itself again when its first debt is known. What the back room takes before that counts for no
  // goal.
  const std::vector<TableObjectiveData>& pool = ObjectivePool::Instance().objectives;
  if (drawsObjectives && !pool.empty() && !LoanSharkSystem::Instance().IsDeferringDebtStart())
    StartObjective(pool[Engine::RulesRandom().Range(0, static_cast<int>(pool.size()))]);
}

// The table's purchases, paid debts and spent pips stay, so an objective that starts in the middle
// of a table is judged by them too.
void TableObjectiveSystem::StartObjective(const TableObjectiveData& newObjective) {
  objective = newObjective;
  table = LoanSharkSystem::Instance().GetCurrentTable();
  progress = 0;
  isCompleted = false;
  trackedFace = nullptr;
  // Last, so that listeners find the new state complete.
  OnObjectiveStarted.Raise();
}

// The paid debt is still the current one, also the collector's.
void TableObjectiveSystem::HandlePayment() {
  const auto& shark = LoanSharkSystem::Instance();
  // A debt may be covered in an earlier round than the one in which it is paid; the earlier one
  // decides.
  const int round = shark.IsDebtSatisfied() ? shark.GetRoundSatisfied() : shark.GetCurrentRound();
  if (round == 1) Add(CompleteDebtInOneRound, 1);
  if (pipsSpentOnDebt == 0 && !shark.IsCollectorsDebt()) Add(CompleteDebtWithoutSpendingPips, 1);
  ++paidDebtsOfTable;
  // Hands over the count of all paid debts rather than adding one, so the progress agrees with
  // what CountPurchase restores.
  if (purchasesOfTable == 0) Reach(CompleteTableWithoutPurchases, paidDebtsOfTable);
}

void TableObjectiveSystem::CountLandedFaces(RollResults results) {
  int landed = 0;
  for (const DiceRollResult& result : results) {
    if (!result.landedFace) continue;
    // Chosen before counting, so the die that decides counts as well: A, B, A tracks A and adds 2.
    // Later throws keep the choice.
    if (!trackedFace) trackedFace = result.landedFace;
    landed += result.landedFace->IsSameKind(*trackedFace);
  }
  Add(RollSameFaceType, landed);
}

// One bought face loses the objective; giving it back restores what was reached.
void TableObjectiveSystem::CountPurchase(int faces) {
  // Not below zero, as a face may be given back that was bought before the count began.
  purchasesOfTable = std::max(0, purchasesOfTable + faces);
  // Sets the progress directly because Reach can't lower it. After 2 paid debts a purchase makes
  // it 0 and the refund 2 again.
  if (objective && objective->objectiveType == CompleteTableWithoutPurchases && !isCompleted)
    SetProgress(purchasesOfTable == 0 ? paidDebtsOfTable : 0);
}

void TableObjectiveSystem::CountSpentPips(int pips) {
  pipsSpentOnDebt = std::max(0, pipsSpentOnDebt + pips);
  // It may be missed now.
  if (objective && objective->objectiveType == CompleteDebtWithoutSpendingPips) OnObjectiveProgressChanged.Raise();
  Add(SpendPipsDuringTable, pips);
}

void TableObjectiveSystem::Add(TableObjectiveType type, int amount) {
  // A negative amount lowers the progress, but not below 0. Once completed, nothing moves it.
  if (objective && objective->objectiveType == type && amount != 0 && !isCompleted)
    SetProgress(std::max(0, Engine::SaturatingAdd(progress, amount)));
}

void TableObjectiveSystem::Reach(TableObjectiveType type, int amount) {
  // Only a better result counts: after a roll of 40, one of 25 changes nothing.
  if (objective && objective->objectiveType == type && amount > progress && !isCompleted) SetProgress(amount);
}

void TableObjectiveSystem::SetProgress(int newProgress) {
  // The same value raises no event. Callers must have checked isCompleted, or the reward could be
  // paid twice.
  if (std::exchange(progress, newProgress) == newProgress) return;
  OnObjectiveProgressChanged.Raise();
  if (progress >= GetTargetValue()) Complete();
}

void TableObjectiveSystem::Complete() {
  // Set before the pips are awarded, so that pips earned through the reward can't count towards
  // this objective or complete it again.
  isCompleted = true;
  // What has come may differ from GetReward; GetPipReward shows this amount from now on.
  paidPips = CurrencySystem::Instance().AwardPips(GetReward());
  Engine::Log::Info("[TableObjectiveSystem] Objective completed! Awarded {} pips for: {}", paidPips, GetDescription());
  OnObjectiveCompleted.Raise(paidPips);
}

}  // namespace DiceGame
