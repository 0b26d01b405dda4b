#pragma once

#include "game/ui/placement/face_slot_ui.h"

namespace DiceGame {

// A die unfolded: its six sides as a player sees them who walks around it. The lower right corner stays free for the
// real die behind it.
class DiceNetUI final : public Engine::Component {
 public:
  // How large the panel of a net is, for slots of this width in canvas units; and the widest slots that fit into a
  // panel.
  static Engine::Vec2 SizeFor(float slotSize);
  static float SlotSizeFor(Engine::Vec2 room);

  DiceNetUI(DiceInstanceData& dice, float slotSize) : dice(dice), slotSize(slotSize) {}

  DiceInstanceData& GetDice() const { return dice; }
  // By side index.
  const std::vector<FaceSlotUI*>& GetFaceSlots() const { return faceSlots; }
  void RefreshDisplay();
  // The middle of the free corner, on the screen.
  Engine::Vec2 FreeCorner() const;

  // Builds the net on this component's widget.
  void Created() override;

 private:
  Engine::Vec2 CellCenter(Engine::Vec2 cell) const;

  DiceInstanceData& dice;
  float slotSize;
  std::vector<FaceSlotUI*> faceSlots;
};

}  // namespace DiceGame
