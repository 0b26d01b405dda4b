#pragma once

#include <vector>

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

class DiceInstanceData;

// The state of the selection, which DiceFaceSelectionSystem lets the player make. What happened to each die this turn:
// the side it fell on, the side the player has picked on it, and whether he has turned it. A face lands only when its
// side is handed in, however it came to lie up.
class RotationTracker : public Engine::Single<RotationTracker> {
 public:
  static constexpr int NoSide = -1;

  void ResetForNewTurn();
  // The dice tell it themselves, before anything looks at the roll.
  void RecordOriginalLanding(DiceInstanceData* die, int sideIndex);
  // The side to be handed in, whether or not it lies up; NoSide takes the pick back.
  void PickSide(DiceInstanceData* die, int sideIndex);
  void MarkDiceAsRotated(DiceInstanceData* die);

  int GetPickedSide(const DiceInstanceData* die) const;
  bool WasDiceRotated(const DiceInstanceData* die) const;
  // Already turned, or to be turned because another side than the fallen one is picked.
  bool WillDiceBeRotated(const DiceInstanceData* die) const;
  // Dice that were turned or will be.
  int GetTotalRotationCount() const;
  // Coins that they cost, taken once the roll is scored.
  int GetRotationCost() const;
  // Dice that were turned.
  std::vector<DiceInstanceData*> GetRotatedDiceList() const;
  int GetRotatedDiceCount() const { return static_cast<int>(GetRotatedDiceList().size()); }
  // Still true for a die that was turned away and back.
  bool DidDiceLandOnFaceNaturally(const DiceInstanceData* die, int sideIndex) const;

  // A pick was made or taken back, or a die was turned.
  Engine::Event<> OnPicksChanged;

  void Activated() override;

 private:
  struct Turn {
    Engine::Ref<DiceInstanceData> dice;
    int fallen = NoSide;
    int picked = NoSide;
    bool isRotated = false;
    bool WillBeRotated() const;
  };
  const Turn* Find(const DiceInstanceData* die) const;
  Turn& Of(DiceInstanceData* die);

  std::vector<Turn> turns;
};

}  // namespace DiceGame
