#include "game/flow/game_initializer.h"

#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/run_opening.h"
#include "game/flow/starting_faces.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/die_effect_processor.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"

using namespace Engine;

namespace DiceGame {

// First the dice: whatever starts later finds them.
void GameInitializer::Created() {
  // With it, the same choices lead to the same run again, whatever was played before.
  Log::Info("[GameInitializer] This run's seed is {}", RulesRandom().AsSeed());
  GameStateManager::Instance().TransitionToState(GameState::Rolling);
  auto& dice = DiceRollSystem::Instance();
  dice.look = DiceProfileManager::Instance().GetCurrentProfile().GetLook();
  dice.numberOfDice = Ruled(Amount::Dice, dice.numberOfDice);
  dice.InitializeDice();
}

// Then the purse, and last the first debt, which may depend on everything else.
void GameInitializer::Started() {
  ScoreSystem::Instance().Reset();
  CurrencySystem::Instance().Reset();
  LoanSharkSystem::Instance().Reset();
  StartRoutine(this, OpenRun());
}

Routine GameInitializer::OpenRun() {
  co_await NextFrame();
  if (dealsStartingFaces) ApplyStartingFaces();
  Get<DieEffectProcessor>()->NotifyRunStart();
  // Seconds in which the player sees the table before anything happens on it.
  co_await Seconds(0.5f);
  std::vector<Ref<RunOpening>> openings;
  for (RunOpening* opening : World::Current().FindAll<RunOpening>()) openings.push_back(opening);
  for (const Ref<RunOpening>& opening : openings) {
    const bool isShown = opening && opening->Begin();
    while (isShown && opening && opening->IsActive() && !opening->IsOver()) co_await NextFrame();
  }
  GameStateManager::Instance().StartTurn(true);
}

}  // namespace DiceGame
