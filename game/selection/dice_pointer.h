#pragma once

#include <optional>

#include "engine/drawing/camera.h"
#include "engine/input/input_action.h"
#include "engine/objects/single.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// A side of a die, or nothing.
struct DiceSide {
  Engine::Ref<DiceInstanceData> dice;
  int sideIndex = -1;

  explicit operator bool() const { return static_cast<bool>(dice); }
  bool operator==(const DiceSide&) const = default;
};

// Tells which side of which die the player points at and clicks. What the interface takes never gets here. It is
// switched off while there is nothing to point at.
class DicePointer final : public Engine::Single<DicePointer> {
 public:
  float maxRaycastDistance = 100;
  // In parts of the screen's height: who points beside a die by less than this means the side next to it.
  float nearMiss = 0.01f;

  // With nothing when the pointer leaves the dice.
  Engine::Event<const DiceSide&> OnPointedChanged;
  Engine::Event<const DiceSide&> OnClicked;

  const DiceSide& GetPointed() const { return pointed; }

  void Created() override;
  void Activated() override;
  void Deactivated() override;
  void Frame() override;

 private:
  DiceSide Find();
  DiceSide FindAt(Engine::Vec2 point) const;
  void PointAt(const DiceSide& side);

  Engine::Ref<Engine::Camera> camera;
  Engine::InputAction clickAction{Engine::AnyClick()};
  DiceSide pointed;
  // Where the pointer was left. Dice that have come to lie there aren't meant until it moves or clicks; nor by a click
  // of those that follow each other since before.
  std::optional<Engine::Vec2> restingPlace;
  double activatedAt = 0;
};

}  // namespace DiceGame
