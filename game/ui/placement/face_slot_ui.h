#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/button.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

// One side of a die on its net: the face that lies there, or room for one.
class FaceSlotUI final : public Engine::Button {
 public:
  explicit FaceSlotUI(DiceSide side) : Button(Engine::SpriteRef()), side(std::move(side)) {}

  const DiceSide& Side() const { return side; }
  // What lies there now. A face that was not there before snaps in.
  void RefreshDisplay();
  // Lit while the player decides about it.
  void SetHighlighted(bool highlighted);
  // Why a click does nothing here, or nothing.
  std::string WhyNot() const;
  bool IsLocked() const;
  const FaceInstancePtr& Face() const { return face; }

  // Builds the pictures on the slot.
  void Created() override;

 private:
  void UpdateVisualState();
  void SnapIn();

  DiceSide side;
  FaceInstancePtr face;
  // The chosen set's picture, where no face lies.
  Engine::Image* background = nullptr;
  // A face that isn't there: the one on its way, or the one that was lifted.
  Engine::Image* ghost = nullptr;
  Engine::Image* lock = nullptr;
  Engine::Tween landing;
  bool isHovered = false;
  bool isHighlighted = false;
};

}  // namespace DiceGame
