/*
 * Adds the steps that choose faces and fix the coming random numbers, and the expectations about
 * points. The steps pass their values on to the game's own systems, and the expectations ask those
 * systems afresh at each check.
 */
#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/run/score_system.h"
#include "game/scoring/score_preview_system.h"
#include "game/selection/dice_face_selection_system.h"
#include "tests/player/words.h"

// Choosing faces, and what the roll is worth.
namespace DiceGame::Scenarios {

namespace {

const Step pick("pick", [](Player&, const Json& sides) -> std::string {
  auto& selection = DiceFaceSelectionSystem::Instance();
  // Asked before any die is touched, so the step can simply be tried again in a later frame.
  if (!selection.CanChoose()) return "no faces can be selected";
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  // The keys are positions of dice, counted from 0 and written as text: {"0": 3, "2": null}
  // selects side 3 of the first die and deselects the third.
  for (const auto& [die, side] : sides.items()) {
    if (side.is_null())
      selection.DeselectDice(*dice.at(std::stoul(die)));
    else if (auto result = selection.SelectFace(*dice.at(std::stoul(die)), side.get<int>()); !result.IsValid())
      return result.message;
  }
  return "";
});

const Step draws("draws", [](Player&, const Json& numbers) {
  Engine::RulesRandom().NextAre(numbers.get<std::vector<int>>());
  return "";
});

Expectation::Function Equals(std::function<int()> find) {
  return [find = std::move(find)](Player&, const Json& expected) {
    const int found = find();
    return found == expected ? "" : std::to_string(found);
  };
}
const Expectation preview("preview", Equals([] { return ScorePreviewSystem::Instance().GetPreviewScore(); }));
const Expectation score("score", Equals([] { return ScoreSystem::Instance().GetTurnScore(); }));

}  // namespace

}  // namespace DiceGame::Scenarios
