#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// Lets every placed face have its turn once a roll has been scored: what it gains counts from the next roll on.
class EffectProcessor : public Engine::Single<EffectProcessor> {
 public:
  // First the statistics of all faces, then their effects, highest priority first. Faces that come meanwhile wait
  // for the next turn; those that are gone by then have none, except to pay their pips.
  void ProcessTurnEffects(RollResults results, int turnNumber);

  // All that lay on the dice when the running turn's effects began, also those that are gone since; empty between
  // turns.
  const std::vector<FaceInstancePtr>& GetFacesOfTurn() const { return facesOfTurn; }

  // A face is among the turn's results: the face, its result, all results.
  Engine::Event<const FaceInstancePtr&, const DiceRollResult&, RollResults> OnFaceLanded;

 private:
  std::vector<FaceInstancePtr> facesOfTurn;
};

}  // namespace DiceGame
