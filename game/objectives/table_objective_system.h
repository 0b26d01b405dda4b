#pragma once

#include <optional>
#include <vector>

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/faces/dice_roll_result.h"
#include "game/objectives/table_objective_data.h"

namespace DiceGame {

// What tables may ask for, and what they pay for it: content/objectives.json.
class ObjectivePool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const ObjectivePool& Instance();

  // Pips.
  int easyPipReward = Bind(&easyPipReward, "easyPipReward", 2, Engine::AtLeast(0));
  int mediumPipReward = Bind(&mediumPipReward, "mediumPipReward", 3, Engine::AtLeast(0));
  int hardPipReward = Bind(&hardPipReward, "hardPipReward", 5, Engine::AtLeast(0));
  std::vector<TableObjectiveData> objectives = Bind(&objectives, "objectives");

  int GetReward(ObjectiveDifficulty difficulty) const;
};

// Sets each table a side goal, follows what the player does towards it, and pays him once when it is met.
class TableObjectiveSystem : public Engine::Single<TableObjectiveSystem> {
 public:
  // Off, a table asks for nothing unless somebody starts an objective.
  bool drawsObjectives = true;

  // No table has been played yet.
  void Reset();
  // For the table that is being played, from zero.
  void StartObjective(const TableObjectiveData& objective);
  // Nothing where none was set.
  const TableObjectiveData* GetCurrentObjective() const { return objective ? &*objective : nullptr; }
  int GetObjectiveTableNumber() const { return table; }
  std::string GetDescription() const;
  // What counts and what doesn't, where the description leaves that open.
  std::string GetRules() const;
  int GetCurrentProgress() const { return progress; }
  int GetTargetValue() const { return objective ? objective->GetTarget(table) : 0; }
  // "3 / 10", "Missed"
  std::string GetProgressText() const;
  // What meeting it will bring, or has brought.
  int GetPipReward() const;
  bool IsObjectiveCompleted() const { return isCompleted; }
  // Whether the debts that are left, with the current one, no longer suffice: one was skipped or spoilt.
  bool IsObjectiveMissed() const;
  // Whether it can only be met as long as the current debt isn't skipped.
  bool NeedsCurrentDebt() const;

  Engine::Event<> OnObjectiveStarted;
  Engine::Event<> OnObjectiveProgressChanged;
  // The pips that have really come.
  Engine::Event<int> OnObjectiveCompleted;

  void Activated() override;

 protected:
  // Pips, before any rule bends them.
  virtual int GetReward() const { return ObjectivePool::Instance().GetReward(objective->difficulty); }

 private:
  // Whether paying this debt of the table, the current one or a later one, would bring the objective nearer.
  bool CanCount(int debt) const;
  // Whether the table's debts from the first of these to the last suffice for it.
  bool CanBeMetIn(int firstDebt, int lastDebt) const;
  void HandleTable(int newTable, int debt);
  void HandlePayment();
  void CountLandedFaces(RollResults results);
  void CountPurchase(int faces);
  void CountSpentPips(int pips);
  // Only the objective's own kind of progress counts.
  void Add(TableObjectiveType type, int amount);
  void Reach(TableObjectiveType type, int amount);
  void SetProgress(int newProgress);
  void Complete();

  std::optional<TableObjectiveData> objective;
  int table = 0;
  int progress = 0;
  bool isCompleted = false;
  int paidPips = 0;
  // The kind that RollSameFaceType counts: the first one that landed.
  const DiceFaceData* trackedFace = nullptr;
  int purchasesOfTable = 0;
  int paidDebtsOfTable = 0;
  int pipsSpentOnDebt = 0;
};

}  // namespace DiceGame
