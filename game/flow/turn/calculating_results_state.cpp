/*
 * Scores a roll over several frames. Entering the state starts a routine that collects the landed
 * faces, waits while the effect processor works through them, passes its results to face evolution
 * and last tells the payment flow that the effects are done.
 */
#include "game/flow/turn/calculating_results_state.h"

#include "game/flow/game_state_manager.h"
#include "game/flow/payment_flow_manager.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/sequential_effect_processor.h"

using namespace Engine;

namespace DiceGame {

void CalculatingResultsState::OnEnter() {
  // After a dialog there is nothing new to score: the turn only passes through.
  if (manager.GetStateMachine().Previous() != StateKind::Dialog) StartRoutine(&manager, FinishRoll());
}

Routine CalculatingResultsState::FinishRoll() {
  std::vector<DiceRollResult> results = CollectLandedFaces();
  auto& scoring = SequentialEffectProcessor::Instance();
  scoring.ProcessEffectsSequentially(results);
  while (scoring.IsProcessing()) co_await NextFrame();
  // Evolution must see the faces as scoring left them, not as they were collected.
  results = scoring.GetResults();
  FaceEvolutionSystem::Instance().ProcessEffectsWithResults(results);
  PaymentFlowManager::Instance().HandleEffectProcessingComplete();
}

}  // namespace DiceGame
