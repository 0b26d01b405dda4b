#include "game/dice/dice_controller.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "tests/player/words.h"

// A turn: throwing and handing in.
namespace DiceGame::Scenarios {

namespace {

StateKind State() { return GameStateManager::Instance()->GetStateMachine().Current(); }

// For as long as this lives, each die that comes to rest is laid with its side up.
class LaidDice : public Engine::Living {
 public:
  explicit LaidDice(const std::vector<int>& sides) {
    const auto dice = DiceRollSystem::Instance()->GetAllDiceData();
    if (sides.size() != dice.size()) throw Failure(fmt::format("there are {} dice", dice.size()));
    for (size_t i = 0; i < dice.size(); ++i)
      dice[i]->Get<DiceController>()->OnDiceSettled.Subscribe(this, [side = sides[i]](DiceController& die) {
        Engine::Object& object = die.GetObject();
        object.SetRotation(DiceResultReader::LaidFlat(object.Rotation(), side));
      });
  }
};

const Step roll("roll", [](Player& player, const Json& sides) -> std::string {
  if (State() != StateKind::Rolling) return fmt::format("no throw in the state {}", RulesOf(State()).name);
  const LaidDice laid(sides.get<std::vector<int>>());
  player.RunUntil("faces can be selected", [] { return State() == StateKind::SelectingFace; });
  return "";
});

const Step submit("submit", [](Player& player, const Json&) -> std::string {
  if (!GameStateManager::Instance()->SubmitFaces())
    return fmt::format("nothing to hand in in the state {}", RulesOf(State()).name);
  player.RunUntil("the turn is over", [] { return State() != StateKind::CalculatingResults; });
  return "";
});

}  // namespace

}  // namespace DiceGame::Scenarios
