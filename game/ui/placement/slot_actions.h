#pragma once

#include "game/ui/placement/face_slot_ui.h"
#include "game/ui/placement/placement_header.h"
#include "game/ui/placement/slot_menu.h"

namespace DiceGame {

// What a click on a slot leads to: the face on its way lands there, or the player is asked what shall happen to the one
// that lies there.
class SlotActions final : public Engine::Component {
 public:
  explicit SlotActions(PlacementHeader& header) : header(header) {}

  void HandleClick(FaceSlotUI& slot);
  // False when nothing is asked.
  bool CloseMenu();

 private:
  void Refuse(FaceSlotUI& slot, const std::string& reason);
  void OfferActions(FaceSlotUI& slot);
  void AskToReplace(FaceSlotUI& slot);
  void AskToRemove(FaceSlotUI& slot);
  SlotChoice GoBack();
  void OpenMenu(FaceSlotUI& slot, const std::string& message, const std::vector<SlotChoice>& choices);

  PlacementHeader& header;
  Engine::Ref<Engine::Widget> menu;
  Engine::Ref<FaceSlotUI> menuSlot;
};

}  // namespace DiceGame
