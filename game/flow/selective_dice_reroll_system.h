#pragma once

#include <vector>

#include "engine/input/input_action.h"
#include "engine/objects/single.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

enum class SelectiveRerollState { Idle, SelectingDice };

// Lets the player mark the dice that he wants to throw again. Clicks choose no faces meanwhile, and what
// was chosen stays, except on the dice that fly.
class SelectiveDiceRerollSystem final : public Engine::Single<SelectiveDiceRerollSystem> {
 public:
  SelectiveRerollState CurrentState() const { return currentState; }
  bool IsInSelectionMode() const { return currentState == SelectiveRerollState::SelectingDice; }
  int SelectedDiceCount() const { return static_cast<int>(selectedDice.size()); }
  int TotalDiceCount() const;

  void BeginSelectionMode();
  void ToggleDiceSelection(DiceInstanceData& die);
  // Ends the mode and throws the marked dice, or all where none is marked. False when the reroll is refused.
  bool ConfirmReroll();
  void CancelSelection();

  Engine::Event<SelectiveRerollState> OnStateChanged;
  Engine::Event<int> OnSelectionCountChanged;
  Engine::Event<DiceInstanceData&, bool> OnDiceSelectionToggled;

  void Created() override;
  void Deactivated() override { Leave(); }

 private:
  void SetState(SelectiveRerollState state);
  void Leave();

  SelectiveRerollState currentState = SelectiveRerollState::Idle;
  std::vector<Engine::Ref<DiceInstanceData>> selectedDice;
  Engine::InputAction cancelAction{{"<Keyboard>/escape"}};
};

}  // namespace DiceGame
