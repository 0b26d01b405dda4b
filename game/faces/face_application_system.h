#pragma once

#include <vector>

#include "engine/objects/single.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// The one place that puts faces on dice, moves them and takes them off. Effects always hear of it (OnApplied,
// OnRemoved), before whoever listens here.
class FaceApplicationSystem final : public Engine::Single<FaceApplicationSystem> {
 public:
  // All answer false, log why, and change nothing when it can't be done; an occupied side must be cleared first.
  bool ApplyFaceToDice(const DiceFaceData& face, DiceInstanceData& die, int sideIndex, bool isGold = false);
  bool ApplyFaceInstanceToDice(FaceInstancePtr instance, DiceInstanceData& die, int sideIndex);
  // On a random empty side of the die with the most of them.
  bool ApplyFaceRandomly(const DiceFaceData& face);
  // The face that was taken off; nothing when there was none.
  FaceInstancePtr RemoveFace(DiceInstanceData& die, int sideIndex);
  // Onto an empty side, of the same die or another; the face stays what it is.
  bool MoveFace(DiceInstanceData& from, int fromSide, DiceInstanceData& to, int toSide);
  // Two sides trade what lies on them, one of them possibly nothing. Nobody is told: both faces stay what they are, and
  // for their effects nothing was removed or placed.
  bool ExchangeFaces(DiceInstanceData& first, int firstSide, DiceInstanceData& second, int secondSide);
  // Turns a face that lies on a die to gold.
  void GildFace(DiceFaceInstance& face);
  // Takes all faces off a die that leaves the run.
  void ClearDice(DiceInstanceData& die);

  // The dice of this run, in the order of their coming. Whoever makes and removes dice tells it here.
  void RegisterDice(DiceInstanceData& die);
  void UnregisterDice(DiceInstanceData& die);
  std::vector<DiceInstanceData*> GetAllDice() const;
  // What lies on them.
  std::vector<FaceInstancePtr> GetAllFaces() const;
  DiceInstanceData* GetDiceWithMostFreeSides() const;

  // Raised for every face, with or without an effect: face, die, side.
  Engine::Event<const FaceInstancePtr&, DiceInstanceData&, int> OnFaceApplied;
  Engine::Event<const FaceInstancePtr&, DiceInstanceData&, int> OnFaceRemoved;

 private:
  void Put(FaceInstancePtr instance, DiceInstanceData& die, int sideIndex);
  void Take(const FaceInstancePtr& face, DiceInstanceData& die, int sideIndex);

  std::vector<Engine::Ref<DiceInstanceData>> allDice;
};

// Calls visit(const FaceInstancePtr&, DiceInstanceData&, int side) for every face on these dice, landed or not.
template <class Dice, class Visit>
void ForEachPlacedFace(const Dice& dice, Visit visit) {
  for (const auto& die : dice)
    for (int side = 0; die && side < DICE_SIDE_COUNT; ++side)
      if (FaceInstancePtr face = die->GetFaceInstanceOnSideIndex(side)) visit(face, *die, side);
}

}  // namespace DiceGame
