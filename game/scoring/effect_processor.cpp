/*
 * Runs a scored turn over all placed faces in two passes. The first counts the turn for each face
 * and announces those that landed; the second calls the effects' hooks by priority. Both work on
 * copies of the face list, so hooks may change what lies on the dice without disturbing the loops.
 */
#include "game/scoring/effect_processor.h"

#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_context.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

// Once another face has taken its place, a face neither grows nor gives nor protects any more.
bool HasItsTurn(const DiceFaceInstance& face) { return face.IsPlaced() || face.Effect()->ActsWhenReplaced(); }

void RunHooks(const FaceInstancePtr& face, const DiceRollResult* result, RollResults results) {
  // Asked when the face's turn comes and not when the list is made, as an earlier hook may have
  // replaced it.
  if (!HasItsTurn(*face)) return;
  const DiceFaceEffect& effect = *face->Effect();
  GuardEffect(*face, "GainsUse", [&] {
    // Comes before the other hooks, so they already see the new use.
    if (result && effect.GainsUse(*result)) face->IncrementUse();
  });
  GuardEffect(*face, "OnTurnStart", [&] { effect.OnTurnStart(*face); });
  if (result)
    GuardEffect(*face, "OnLanded", [&] { effect.OnLanded(*face, *result, results); });
  else
    GuardEffect(*face, "OnNotLanded", [&] { effect.OnNotLanded(*face); });
  GuardEffect(*face, "OnTurnEnd", [&] { effect.OnTurnEnd(*face); });
}

}  // namespace

void EffectProcessor::ProcessTurnEffects(RollResults results, int turnNumber) {
  if (results.empty()) return;
  const EffectContext turn(results, FaceApplicationSystem::Instance().GetAllDice(), turnNumber);

  facesOfTurn = FaceApplicationSystem::Instance().GetAllFaces();
  for (const FaceInstancePtr& face : facesOfTurn) {
    face->IncrementTurns();
    if (const DiceRollResult* result = turn.FindResult(*face)) {
      face->RecordLanded();
      OnFaceLanded.Raise(face, *result, results);
    } else {
      face->RecordNotLanded();
    }
  }

  std::vector<FaceInstancePtr> faces = facesOfTurn;
  // Must precede the sort, which asks each face's effect for its priority.
  std::erase_if(faces, [](const FaceInstancePtr& face) { return !face->Effect(); });
  // Priorities 0, 10, 0 run as 10, 0, 0, the equal ones in their old order.
  std::ranges::stable_sort(faces, std::greater(),
                           [](const FaceInstancePtr& face) { return face->Effect()->GetProcessingPriority(); });
  for (const FaceInstancePtr& face : faces) RunHooks(face, turn.FindResult(*face), results);
  facesOfTurn.clear();
}

}  // namespace DiceGame
