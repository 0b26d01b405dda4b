/*
 * Puts a run together by adding its systems to one object. AddRunSystems starts with
 * AddRuleSystems, then adds recorders and profile rules, and ends with what leads the turn and
 * answers the player. Several systems subscribe to others in their Created, so those they listen
 * to stand further up.
 */
#include "game/flow/run_systems.h"

#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_charged_state_manager.h"
#include "game/flow/game_initializer.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/placement_flow.h"
#include "game/flow/reroll_system.h"
#include "game/flow/restart_system.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/objectives/table_objective_system.h"
#include "game/profiles/profile_systems.h"
#include "game/run/currency_system.h"
#include "game/run/impatience.h"
#include "game/run/loan_shark_system.h"
#include "game/run/placed_faces_rule.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/run/shop_terms.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/score_preview_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/scoring/show/dice_counting_system.h"
#include "game/scoring/show/face_particles.h"
#include "game/scoring/show/face_transformation_vfx.h"
#include "game/scoring/show/score_feedback.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/services/records.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"
#include "game/tricks/back_room/back_room_manager.h"
#include "game/tricks/curses/curse_manager.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"

namespace DiceGame {

void AddRuleSystems(Engine::Object& parent) {
  parent.Add<FaceApplicationSystem>();
  parent.Add<FaceChargedStateManager>();
  parent.Add<DiceLandingZoneManager>();
  parent.Add<DiceRollSystem>();

  parent.Add<Impatience>();
  parent.Add<ScoreSystem>();
  parent.Add<CurrencySystem>();
  parent.Add<LoanSharkSystem>();
  parent.Add<RotationTracker>();
  parent.Add<ShopTerms>();
  parent.Add<PlacedFacesRule>();

  parent.Add<EffectProcessor>();
  parent.Add<SequentialEffectProcessor>();
  parent.Add<FaceEvolutionSystem>();
  parent.Add<ScorePreviewSystem>();
  parent.Add<DiceCountingSystem>();
  parent.Add<FaceTransformationVFX>();
  parent.Add<FaceParticles>();
  parent.Add<ScoreFeedback>();

  AddSelectionSystems(parent);
  // Its Created subscribes to DiceRollSystem and CurrencySystem, so it stays below both.
  parent.Add<RerollSystem>();

  parent.Add<ShopSystem>();
  parent.Add<ShopDiceManager>();
  // PlacementFlow is what starts a placement here when ShopSystem asks for one. It comes only with
  // AddRunSystems; with the rules alone it isn't there to do so.
  parent.Add<FacePlacementSystem>();
  parent.Add<SkipRewards>();
  parent.Add<TableObjectiveSystem>();

  parent.Add<CurseManager>();
  parent.Add<BossRoundModifierManager>();
  parent.Add<BackRoomManager>();
}

void AddRunSystems(Engine::Object& parent) {
  // Has to come first: PlacementFlow, for one, subscribes in its Created to the shop and the
  // placement system that are added in here.
  AddRuleSystems(parent);
  AddRecorders(parent);
  AddProfileRules(parent);
  parent.Add<GameStateManager>();
  parent.Add<PlacementFlow>();
  parent.Add<FaceLayoutViewer>();
  // Marks the dice, but leaves the throw and its price to the RerollSystem from AddRuleSystems.
  parent.Add<SelectiveDiceRerollSystem>();
  // Its flag isRestarting is static and outlives the scene. Only its Created clears it, so a new
  // one has to be added for each run, or CanRestart would refuse after the first restart.
  parent.Add<RestartSystem>();
  parent.Add<GameInitializer>();
}

}  // namespace DiceGame
