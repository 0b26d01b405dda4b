#pragma once

#include <array>

#include "engine/objects/component.h"
#include "engine/objects/event.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

inline constexpr int DICE_SIDE_COUNT = 6;

// In the die's own space: up, down, left, right, forward, back.
inline constexpr std::array<Engine::Vec3, DICE_SIDE_COUNT> STANDARD_SIDES{
    {{0, 1, 0}, {0, -1, 0}, {-1, 0, 0}, {1, 0, 0}, {0, 0, 1}, {0, 0, -1}}};

// Where the upper edge of each side's picture is.
inline constexpr std::array<Engine::Vec3, DICE_SIDE_COUNT> PICTURE_TOPS{
    {{0, 0, 1}, {0, 0, -1}, {0, 1, 0}, {0, 1, 0}, {0, 1, 0}, {0, 1, 0}}};

// The six sides of a die and the faces on them. Faces come and go through the FaceApplicationSystem alone, so that
// their effects always hear of it.
class DiceInstanceData final : public Engine::Component {
 public:
  using Sides = std::array<FaceInstancePtr, DICE_SIDE_COUNT>;

  // Empty sides hold nothing.
  const Sides& GetAllFaceInstances() const { return sides; }
  // Nothing for an empty side or a wrong index.
  FaceInstancePtr GetFaceInstanceOnSideIndex(int sideIndex) const;
  const DiceFaceData* GetFaceOnSideIndex(int sideIndex) const;
  bool HasCustomFaceOnSide(int sideIndex) const { return GetFaceInstanceOnSideIndex(sideIndex) != nullptr; }
  int CountEmptySides() const;
  // Drawn by the rules' chance; -1 when all six hold faces.
  int GetRandomEmptySideIndex() const;

  // The side whose direction in the die's own space this is, within 8 degrees; -1 for none.
  int GetSideIndexFromVector(Engine::Vec3 localUpVector) const;
  // Zero for a wrong index.
  Engine::Vec3 GetSideVector(int sideIndex) const;

  // The die's number in this run, which gives the dice their order on the screen; -1 until it has one.
  int GetDiceId() const { return diceId; }
  bool HasDiceId() const { return diceId >= 0; }
  void SetDiceId(int id);
  // The die has left its run: it has no number and no faces any more. Their effects hear nothing.
  void Forget();

  // Raised when a side needs a new picture: its face came, went, or changed its look.
  Engine::Event<int> OnSideChanged;

 private:
  friend class FaceApplicationSystem;
  // Nothing empties the side.
  void SetFaceOnSide(int sideIndex, FaceInstancePtr instance);

  int diceId = -1;
  Sides sides;
};

}  // namespace DiceGame
