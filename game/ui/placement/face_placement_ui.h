#pragma once

#include "engine/input/input_action.h"
#include "game/ui/placement/dice_net_ui.h"
#include "game/ui/placement/net_dice.h"
#include "game/ui/placement/slot_actions.h"

namespace DiceGame {

// All dice as nets, to put a face on one of their sides. Between two rolls it can also be opened to look at them, and
// to move faces or take them off.
class FacePlacementUI final : public Engine::Component {
 public:
  // Whatever else is on the screen steps back while this is open.
  explicit FacePlacementUI(Engine::Widget& others) : others(others) {}

  // Seconds of real time.
  float panelFadeDuration = 0.15f;

  // Builds the screen on this component's widget.
  void Created() override;

 private:
  void AddButtons();
  void AddNets();
  void KeepClicks(Engine::Widget& part);
  void LineUpDice();

  void Refresh();
  void Open();
  void Close();

  void HandleBackgroundClicked();
  void HandleCancelClicked();

  Engine::Widget& others;
  PlacementHeader* header = nullptr;
  SlotActions* actions = nullptr;
  Engine::Widget* netRow = nullptr;
  Engine::Widget* cancelButton = nullptr;
  Engine::Widget* undoButton = nullptr;
  NetDice* dice = nullptr;
  std::vector<Engine::Ref<DiceNetUI>> nets;
  Engine::InputAction cancelAction{{"<Keyboard>/escape"}};
  bool isOpen = false;
};

void BuildPlacementScreen(const Engine::Widget& canvas, Engine::Widget& others);

}  // namespace DiceGame
