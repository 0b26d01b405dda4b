/*
 * Plays the steps of a turn: "roll", "submit" and "reroll". Each first answers why it can't be
 * done now, then acts through the game's controls or systems and lets frames pass until the state
 * it waits for is reached. LaidDice makes the outcome certain by turning the dice as they settle,
 * and GoOn presses through the screens between throws.
 */
#include "game/dice/dice_controller.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/reroll_system.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/flow/turn/turn_rules.h"
#include "game/shop/shop_system.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/words.h"

// A turn: throwing and handing in.
namespace DiceGame::Scenarios {

namespace {

GameState State() { return GameStateManager::Instance().GetCurrentState(); }

// For as long as this lives, dice that come to rest are laid with these sides up. Each time one does, all that lie are
// laid again: it may have knocked them over.
class LaidDice : public Engine::Living {
 public:
  explicit LaidDice(std::vector<int> sides) : sides(std::move(sides)) {
    // The parameter has been moved from and may be empty, hence this->sides. The dice are declared
    // before the sides, so both are ready here.
    if (this->sides.size() != dice.size()) throw Failure(fmt::format("there are {} dice", dice.size()));
    for (DiceInstanceData* die : dice)
      die->Get<DiceController>()->OnDiceSettled.Subscribe(this, [this](DiceController&) { LayAll(); });
  }

 private:
  void LayAll() {
    for (size_t i = 0; i < dice.size(); ++i) {
      auto* die = dice[i]->Get<DiceController>();
      Engine::Object& object = die->GetObject();
      // Dice still in motion are left alone; their turn comes when they settle and LayAll runs
      // again.
      if (!die->IsRolling() && !die->IsMovedByAnimation())
        object.SetRotation(DiceResultReader::LaidFlat(object.Rotation(), sides[i]));
    }
  }

  const std::vector<DiceInstanceData*> dice = DiceRollSystem::Instance().GetAllDiceData();
  const std::vector<int> sides;
};

// What a player without wishes presses where the game waits for him between two throws.
const std::map<GameState, std::vector<std::string>> WaysOn = {
    {GameState::Dialog, {"Continue"}},
    {GameState::ShopOpen, {"Leave Shop"}},
    {GameState::TableUI, {"Next Round", "Take Pips", "Decline", "Pass"}},
};

// Presses the first control in the list that takes the click, which an empty answer from
// ClickControl shows. On the table screen "Next Round" is therefore tried before "Take Pips". If
// none takes it, the caller's next check tries again.
void GoOn(GameState state) {
  const auto ways = WaysOn.find(state);
  if (ways == WaysOn.end()) return;
  for (const std::string& way : ways->second)
    if (Engine::ClickControl(way).empty()) return;
}

const Step roll("roll", [](Player& player, const Json& sides) -> std::string {
  // Must come before GoOn, which would leave the shop with these faces unplaced.
  if (ShopSystem::Instance().GetRemainingPlacementCount() > 0) return "bought faces wait to be placed";
  if (State() != GameState::Rolling && !WaysOn.contains(State()))
    return fmt::format("no throw in the state {}", RulesOf(State()).name);
  // The way may lead through several screens, such as the shop and then the table, and each check
  // presses one control at most.
  player.RunUntil("the next throw is due", [] {
    GoOn(State());
    return State() == GameState::Rolling;
  });
  // Made only now because it reads the dice when it is built, and kept until the step ends, so
  // that the last die to settle is laid too.
  const LaidDice laid(sides.get<std::vector<int>>());
  player.RunUntil("faces can be selected", [] { return State() == GameState::SelectingFace; });
  return "";
});

const Step submit("submit", [](Player& player, const Json&) -> std::string {
  if (State() != GameState::SelectingFace)
    return fmt::format("nothing to hand in in the state {}", RulesOf(State()).name);
  if (std::string problem = Engine::ClickControl("Continue"); !problem.empty()) return problem;
  // A dialog doesn't count as the end of the turn: it is clicked away, and the state is read anew
  // afterwards.
  player.RunUntil("the turn is over", [] {
    if (State() == GameState::Dialog) GoOn(State());
    return State() != GameState::SelectingFace && State() != GameState::CalculatingResults &&
           State() != GameState::Dialog;
  });
  return "";
});

// Marks these dice, throws them, and leaves the others as they lie.
const Step reroll("reroll", [](Player& player, const Json& sides) -> std::string {
  if (!RerollSystem::Instance().IsRerollAvailable()) return "there is no reroll to be had";
  auto& rerolling = SelectiveDiceRerollSystem::Instance();
  rerolling.BeginSelectionMode();
  if (!rerolling.IsInSelectionMode()) return "dice can't be rerolled now";
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  std::vector<int> sidesUp;
  // LaidDice turns all dice, not just the thrown ones, so the others need the sides they already
  // show. With 4, 2, 5 lying and {"1": 0} asked for, the list becomes 4, 0, 5.
  for (const DiceInstanceData* die : dice) sidesUp.push_back(DiceResultReader::BestSideIndex(die->GetObject()));
  for (const auto& [number, side] : sides.items()) {
    rerolling.ToggleDiceSelection(*dice.at(std::stoul(number)));
    sidesUp.at(std::stoul(number)) = side.get<int>();
  }
  // Has to listen before the throw is confirmed, so that no settling die is missed.
  const LaidDice laid(sidesUp);
  if (!rerolling.ConfirmReroll()) return "the reroll is refused";
  player.RunUntil("faces can be selected", [] { return State() == GameState::SelectingFace; });
  return "";
});

}  // namespace

}  // namespace DiceGame::Scenarios
