/*
 * Closes a scored turn: effects run first, then each face still on a die is checked for evolving
 * or breaking, and only then are the changes carried out. The checks are all done before the first
 * change, so none of them sees a change that this system makes in the same turn. Evolving goes
 * before breaking: a face that has something to become isn't asked whether it breaks.
 */
#include "game/scoring/face_evolution_system.h"

#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_charged_state_manager.h"
#include "game/scoring/effect_processor.h"

using namespace Engine;

namespace DiceGame {

namespace {

// Whatever happens to the mark while this lives, it is as before afterwards.
struct KeptMark {
  DiceFaceInstance& face;
  bool wasMarked = face.IsMarkedToBreak();
  ~KeptMark() { wasMarked ? face.MarkToBreak() : face.ClearBreakMark(); }
};

// The effect sees a break that it asks for itself as decided, so that it can turn it into an evolution.
const DiceFaceData* FindTransformation(DiceFaceInstance& face) {
  if (!face.Effect()) return nullptr;
  const KeptMark mark{face};
  // The mark is only tried on: KeptMark takes it back when the function ends, after
  // GetTransformation has answered.
  if (!mark.wasMarked && face.Effect()->ShouldDestroy(face)) face.MarkToBreak();
  return face.Effect()->GetTransformation(face);
}

// Protection uses up a mark.
bool WillBreak(DiceFaceInstance& face) {
  if (face.IsProtected()) {
    // Without this the old mark would still stand at the next check.
    face.ClearBreakMark();
    return false;
  }
  return face.IsMarkedToBreak() || (face.Effect() && face.Effect()->ShouldDestroy(face));
}

int PriorityOf(const DiceFaceInstance& face) { return face.Effect() ? face.Effect()->GetProcessingPriority() : 0; }

}  // namespace

void FaceEvolutionSystem::ProcessEffectsWithResults(RollResults results) {
  // A call without results isn't a turn: nothing runs and the number stays.
  if (results.empty()) return;
  EffectProcessor::Instance().ProcessTurnEffects(results, currentTurnNumber);
  for (const FaceChange& change : CheckForChanges())
    GuardEffect(*change.oldInstance, "evolution", [&] { ApplyChange(change); });
  FaceChargedStateManager::Instance().RefreshAllChargedStates();
  // Raised last, so the effects of the first turn see 0.
  ++currentTurnNumber;
}

std::vector<FaceEvolutionSystem::FaceChange> FaceEvolutionSystem::CheckForChanges() const {
  std::vector<FaceChange> faces;
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(),
                    [&](const FaceInstancePtr& face, DiceInstanceData& die, int side) {
                      faces.push_back({&die, side, face});
                    });
  // Faces without an effect rank as 0, and equal ranks keep the order in which they were visited.
  std::ranges::stable_sort(faces, std::greater(),
                           [](const FaceChange& change) { return PriorityOf(*change.oldInstance); });

  std::vector<FaceChange> changes;
  for (FaceChange& change : faces)
    GuardEffect(*change.oldInstance, "evolution check", [&] {
      change.newFaceData = FindTransformation(*change.oldInstance);
      // WillBreak is skipped when there is a new face, so protection doesn't use up the mark of a
      // face that evolves.
      if (change.newFaceData || WillBreak(*change.oldInstance)) changes.push_back(change);
    });
  return changes;
}

void FaceEvolutionSystem::ApplyChange(const FaceChange& change) {
  // An earlier change may have taken the face away.
  if (!change.dice || change.dice->GetFaceInstanceOnSideIndex(change.sideIndex) != change.oldInstance) return;
  if (change.newFaceData)
    ApplyEvolution(change);
  else
    ApplyBreak(change);
}

void FaceEvolutionSystem::ApplyEvolution(const FaceChange& change) {
  auto& placing = FaceApplicationSystem::Instance();
  const DiceFaceData& oldFace = change.oldInstance->FaceData();
  placing.RemoveFace(*change.dice, change.sideIndex);
  auto instance = std::make_shared<DiceFaceInstance>(*change.newFaceData);
  // A face of another kind starts with fresh state.
  if (oldFace.IsSameKind(*change.newFaceData)) instance->CopyCustomStateFrom(*change.oldInstance);
  if (placing.ApplyFaceInstanceToDice(instance, *change.dice, change.sideIndex))
    OnFaceEvolved.Raise(*change.dice, change.sideIndex, oldFace, *change.newFaceData);
}

void FaceEvolutionSystem::ApplyBreak(const FaceChange& change) {
  // A break may come from ShouldDestroy alone; marking here lets whoever handles the removal find
  // the mark in both cases.
  change.oldInstance->MarkToBreak();
  FaceApplicationSystem::Instance().RemoveFace(*change.dice, change.sideIndex);
  OnFaceBroke.Raise(*change.dice, change.sideIndex, change.oldInstance->FaceData());
}

}  // namespace DiceGame
