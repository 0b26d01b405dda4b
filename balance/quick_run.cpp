/*
 * Plays the game's rules without rolling real dice, by raising the events and entering the states
 * of a turn itself. The constructor seeds the generator, then builds the systems, the dice and the
 * first debt. A round is Throw, then Turn and perhaps ThrowAgain, then HandIn; BeginDebt leads on
 * from a table. `landings` keeps each die's side and the sides in sight from the throw until
 * HandIn clears it. GoOn turns the outcome of a round into the flags for won, lost and between
 * debts.
 */
#include "balance/quick_run.h"

#include <limits>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "game/flow/reroll_system.h"
#include "game/flow/run_systems.h"
#include "game/flow/starting_faces.h"
#include "game/flow/turn/manual_turn.h"
#include "game/profiles/die_effect_processor.h"
#include "game/profiles/vig_rule.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"
#include "game/run/score_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/shop/shop_dice_manager.h"

namespace DiceGame {

namespace {

// Lowers debts by one more factor for each table already passed: with 0.8, a debt of 1000 stays
// 1000 at table 1 and becomes 640 at table 3. Other amounts pass through unchanged.
class Mercy final : public RunRule {
 public:
  explicit Mercy(float perTable) : RunRule(RuleSource::Difficulty), perTable(perTable) {}
  int Change(Amount amount, int value) const override {
    if (amount != Amount::Debt) return value;
    const int tables = LoanSharkSystem::Instance().GetCurrentTable() - 1;
    return Engine::Round(std::pow(perTable, static_cast<float>(tables)) * static_cast<float>(value));
  }

 private:
  float perTable;
};

}  // namespace

QuickRun::QuickRun(std::uint64_t seed, const Terms& terms) {
  Engine::RulesRandom().Seed(seed);
  Engine::Object& run = world.Create("Run", nullptr, [&terms](Engine::Object& object) {
    object.Add<ManualTurn>();
    AddRuleSystems(object);
    object.Add<VigRule>(VigPool::Instance().levels.at(terms.vig));
    object.Add<Mercy>(terms.mercy);
    object.Add<DieEffectProcessor>(DiceProfilePool::Instance().profiles.at(terms.profile));
  });
  turn = run.Get<ManualTurn>();
  CurrencySystem::Instance().enableBatching = false;
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  SequentialEffectProcessor::Instance().OnSequentialProcessingComplete.Subscribe(
      &shark, [this](const RollTotals& totals, int) { earned += totals.Score(); });

  DiceRollSystem& table = DiceRollSystem::Instance();
  // The rules were added above, so they can change the number of dice here. InitializeDice has to
  // come after that.
  table.numberOfDice = Ruled(Amount::Dice, table.numberOfDice);
  table.InitializeDice();
  shark.Reset();
  ApplyStartingFaces();
  run.Get<DieEffectProcessor>()->NotifyRunStart();
}

std::vector<DiceInstanceData*> QuickRun::Dice() const { return FaceApplicationSystem::Instance().GetAllDice(); }

bool QuickRun::BuyDie() {
  if (!ShopDiceManager::Instance().PurchaseDice()) return false;
  // It rolls in, and there is no table here to stop it.
  Dice().back()->GetObject().SetActive(false);
  return true;
}

void QuickRun::Throw() {
  turn->Enter(GameState::Rolling);
  RotationTracker::Instance().ResetForNewTurn();
  DiceRollSystem::Instance().OnRollStarted.Raise();
  landings.clear();
  for (DiceInstanceData* die : Dice()) Land(*die);
  Settle();
}

bool QuickRun::ThrowAgain(const std::vector<DiceInstanceData*>& dice) {
  const auto enterThrow = [this] {
    turn->Enter(GameState::Rolling);
    return true;
  };
  if (!RerollSystem::Instance().Reroll(enterThrow)) return false;
  for (DiceInstanceData* die : dice.empty() ? Dice() : dice) Land(*die);
  Settle();
  return true;
}

void QuickRun::Land(DiceInstanceData& die) {
  const int side = Engine::RulesRandom().Range(0, DICE_SIDE_COUNT);
  DiceRollSystem::Instance().OnDiceLanded.Raise(die, side);
  RotationTracker::Instance().PickSide(&die, side);
  // One side of each opposite pair is in sight, and the landed side stands for its own pair. With
  // six sides, a landing on 3 keeps 3 from the pair 2 and 3, and draws one each from 0 and 1, and
  // from 4 and 5.
  Landing& landing = landings[&die] = {.side = side, .sidesInSight = {}};
  // Sides with neighbouring numbers, from an even one on, look in opposite directions.
  for (int pair = 0; pair < DICE_SIDE_COUNT; pair += 2)
    landing.sidesInSight.insert(pair == side / 2 * 2 ? side : pair + Engine::RulesRandom().Range(0, 2));
}

void QuickRun::Settle() {
  std::vector<DiceRollResult> landed;
  for (DiceInstanceData* die : Dice()) landed.emplace_back(*die, landings.at(die).side);
  DiceRollSystem::Instance().OnAllDiceSettled.Raise(landed);
  turn->Enter(GameState::SelectingFace);
}

bool QuickRun::Turn(DiceInstanceData& die, int side) {
  // Sides are limited only for a die that has a landing. After HandIn has cleared them, any side
  // may be picked.
  if (landings.contains(&die) && !GetSidesInSight(die).contains(side)) return false;
  auto& rotations = RotationTracker::Instance();
  const int before = rotations.GetPickedSide(&die);
  rotations.PickSide(&die, side);
  // The turns can be counted only with the new side picked, so the pick comes first and is put
  // back if it exceeds the limit.
  if (rotations.GetTotalRotationCount() <= Ruled(Amount::Turns, std::numeric_limits<int>::max())) return true;
  rotations.PickSide(&die, before);
  return false;
}

void QuickRun::HandIn() {
  turn->Enter(GameState::CalculatingResults);
  Engine::StartRoutine(turn, PlayRound(*this));
  landings.clear();
  // Whatever has ended goes now.
  world.RunFrame(Engine::StepSeconds);
}

// Who only rehearses never loses: he borrows what is missing, and remembers how much he had.
Engine::Routine QuickRun::FaceTheDebt() {
  const auto& shark = LoanSharkSystem::Instance();
  if (!isRehearsal || shark.HasReachedLoanAmount()) co_return;
  const int debt = shark.GetCurrentLoanAmount();
  // Shares multiply over several debts: 60 of 100, then 50 of 100, leave 0.3. This has to be read
  // before SetScore changes the money.
  covered *= static_cast<double>(shark.GetCurrentPlayerMoney()) / debt;
  ScoreSystem::Instance().SetScore(debt);
}

void QuickRun::GoOn(AfterRound next) {
  isWon = next == AfterRound::RunWon;
  isLost = next == AfterRound::RunLost;
  // Also true when the run is won or lost, so PlayRun asks IsOver first.
  isBetweenDebts = next != AfterRound::Shop;
  turn->Enter(isBetweenDebts ? GameState::TableUI : GameState::ShopOpen);
  // He visits no table either.
  if (isRehearsal && next == AfterRound::Table) BeginDebt();
}

void QuickRun::StartRehearsal() {
  isRehearsal = true;
  earned = 0;
  // A product starts at 1: while every debt is met, it stays there.
  covered = 1;
  BeginDebt();
}

void QuickRun::BeginDebt() {
  BeginWaitingDebt();
  turn->Enter(GameState::Rolling);
}

}  // namespace DiceGame
