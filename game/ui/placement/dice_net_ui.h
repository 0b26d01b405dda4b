#pragma once

#include "game/ui/placement/face_slot_ui.h"

namespace DiceGame {

// A die unfolded: its six sides as a player sees them who walks around it. The real die lies below it.
class DiceNetUI final : public Engine::Component {
 public:
  // Canvas units below the panel.
  static constexpr float RoomForDie = 190;
  // How large the panel of a net is, for slots of this width in canvas units; and the widest slots that fit into a
  // panel.
  static Engine::Vec2 SizeFor(float slotSize);
  static float SlotSizeFor(Engine::Vec2 room);

  DiceNetUI(DiceInstanceData& die, float slotSize) : die(die), slotSize(slotSize) {}

  DiceInstanceData& GetDice() const { return die; }
  // By side index.
  const std::vector<FaceSlotUI*>& GetFaceSlots() const { return faceSlots; }
  void RefreshDisplay();
  // On the screen.
  Engine::Vec2 PlaceOfDie() const;

  // Builds the net on this component's widget.
  void Created() override;

 private:
  Engine::Vec2 CellCenter(Engine::Vec2 cell) const;

  DiceInstanceData& die;
  float slotSize;
  std::vector<FaceSlotUI*> faceSlots;
};

}  // namespace DiceGame
