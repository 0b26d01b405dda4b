#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// Ends a scored turn: every face's effect has its turn, then faces evolve or break.
class FaceEvolutionSystem : public Engine::Single<FaceEvolutionSystem> {
 public:
  // What a face is about to become.
  struct FaceChange {
    Engine::Ref<DiceInstanceData> dice;
    int sideIndex = -1;
    FaceInstancePtr oldInstance;
    // Nothing for a face that breaks.
    const DiceFaceData* newFaceData = nullptr;
  };

  void ProcessEffectsWithResults(RollResults results);
  // Turns ended in this run.
  int GetCurrentTurnNumber() const { return currentTurnNumber; }

  // Die, side, old face, new face.
  Engine::Event<DiceInstanceData&, int, const DiceFaceData&, const DiceFaceData&> OnFaceEvolved;
  // Die, side, broken face.
  Engine::Event<DiceInstanceData&, int, const DiceFaceData&> OnFaceBroke;

 private:
  std::vector<FaceChange> CheckForChanges() const;
  void ApplyChange(const FaceChange& change);
  void ApplyEvolution(const FaceChange& change);
  void ApplyBreak(const FaceChange& change);

  int currentTurnNumber = 0;
};

}  // namespace DiceGame
