#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/label.h"
#include "game/ui/placement/dice_net_ui.h"
#include "game/ui/placement/net_dice.h"
#include "game/ui/placement/slot_menu.h"

namespace DiceGame {

// All dice as nets, to put a face on one of their sides. Between two rolls it can also be opened to look at them, and
// to move faces or take them off.
class FacePlacementUI final : public Engine::Component {
 public:
  // Whatever else is on the screen steps back while this is open.
  explicit FacePlacementUI(Engine::Widget& others) : others(others) {}

  // Seconds of real time.
  float panelFadeDuration = 0.15f;
  float reasonDuration = 2;

  bool IsPlacementUIActive() const { return isOpen; }

  // Builds the screen on this component's widget.
  void Created() override;
  void LateFrame() override;

 private:
  void AddHeader();
  void AddButtons();
  void AddNets();
  void LineUpDice();

  void Refresh();
  void Open();
  void Close();
  void ShowInstructions();
  std::string Instructions() const;

  void HandleSlotClicked(FaceSlotUI& slot);
  void HandleBackgroundClicked();
  void HandleCancelClicked();
  void Refuse(FaceSlotUI& slot, const std::string& reason);
  void OfferActions(FaceSlotUI& slot);
  void AskToReplace(FaceSlotUI& slot);
  void AskToRemove(FaceSlotUI& slot);
  void OpenMenu(FaceSlotUI& slot, const std::string& message, const std::vector<SlotChoice>& choices);
  void CloseMenu();

  Engine::Widget& others;
  Engine::Image* pendingFaceIcon = nullptr;
  Engine::Label* pendingFaceTitle = nullptr;
  Engine::Label* instructionsText = nullptr;
  Engine::Widget* netContainer = nullptr;
  Engine::Widget* cancelButton = nullptr;
  Engine::Widget* undoButton = nullptr;
  NetDice* dice = nullptr;
  std::vector<Engine::Ref<DiceNetUI>> nets;
  Engine::Ref<Engine::Widget> menu;
  Engine::Ref<FaceSlotUI> menuSlot;
  Engine::InputAction cancelAction{{"<Keyboard>/escape"}};
  Engine::Call reasonEnd = 0;
  Engine::Vec2 screenSize{0};
  bool isOpen = false;
};

void BuildPlacementScreen(const Engine::Widget& canvas, Engine::Widget& others);

}  // namespace DiceGame
