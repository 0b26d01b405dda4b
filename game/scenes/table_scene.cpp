/*
 * Puts the scene of a run together in one pass: the room, then the objects that live in the world,
 * then the interface on a single canvas. The material that the room gives back is shared by the
 * particles and the ground colour. Interface parts hang either on the inner table widget or
 * straight on the canvas, which decides whether they go along when that widget steps back. The
 * canvas is faded in once all of it stands.
 */
#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/dice/table.h"
#include "game/flow/run_systems.h"
#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/scenes/room.h"
#include "game/tricks/face_lock_overlay.h"
#include "game/ui/deals/back_room_ui.h"
#include "game/ui/deals/curse_selection_dialog.h"
#include "game/ui/feed/effect_activation_logger.h"
#include "game/ui/pause/pause_menu_ui.h"
#include "game/ui/pause/restart_ui.h"
#include "game/ui/placement/face_placement_ui.h"
#include "game/ui/run_end/game_over_ui.h"
#include "game/ui/run_end/run_completed_ui.h"
#include "game/ui/selection/dice_face_selection_ui.h"
#include "game/ui/settings/settings_dialog.h"
#include "game/ui/shark/loan_shark_dialog_ui.h"
#include "game/ui/shop/shop_ui.h"
#include "game/ui/table/ground_color_manager.h"
#include "game/ui/table/table_displays.h"
#include "game/ui/table/table_objective_ui.h"
#include "game/ui/table_screen/table_ui.h"
#include "game/ui/toasts/profile_notice.h"
#include "game/ui/tooltips/dice_tooltips.h"
#include "game/ui/tricks/trick_displays.h"
#include "game/ui/tutorial/help_button.h"
#include "game/ui/tutorial/splash_screen_ui.h"
#include "game/ui/tutorial/tutorial_ui.h"

namespace DiceGame {

void BuildTableScene() {
  Engine::MaterialRef felt = BuildRoom();
  auto& world = Engine::World::Current();
  // The builder holds felt by reference, so it may only run while this function does.
  world.Create("Presentation", nullptr, [&felt](Engine::Object& object) {
    object.Add<CameraShakeManager>();
    object.Add<ParticleEffectManager>().groundMaterial = felt;
    object.Add<GroundColorManager>().groundMaterial = felt;
  });
  world.Create("Table", nullptr, BuildTable);
  world.Create("Run", nullptr, AddRunSystems);
  world.Create("Dice tooltips").Add<DiceTooltips>();
  world.Create("Locks").Add<FaceLockOverlay>();
  Engine::Canvas& canvas = Engine::AddCanvas("Table");
  // All this steps back while faces are placed.
  Engine::Widget& table = Engine::AddWidget(canvas, "Table", Engine::Place::Fill());
  // Hangs on the canvas, so the table widget's stepping back doesn't touch it.
  BuildTableObjective(canvas);
  BuildShop(table);
  BuildTableDisplays(table);
  BuildSelectionPanel(table);
  BuildFeed(table);
  BuildTrickDisplays(table);
  BuildTableScreen(table);
  BuildCurseDialog(table);
  BuildBackRoom(table);
  // Gets the table widget besides the canvas, as that is the part which has to step back for it.
  BuildPlacementScreen(canvas, table);
  BuildPipsDisplay(canvas);
  BuildSplashScreen(canvas);
  world.Create("Profile notice").Add<ProfileNotice>();
  BuildLoanSharkDialog(canvas);
  BuildTutorial(canvas);
  BuildHelpButton(canvas);
  BuildPauseMenu(canvas);
  BuildSettings(canvas);
  BuildRestartOverlay(canvas);
  BuildGameOver(canvas);
  BuildRunCompleted(canvas);
  EnsureToasts();
  Play(&SoundManager::SwitchToNormalMusic);
  // Set before the fade starts, so that the finished canvas isn't seen at full opacity first.
  canvas.SetOpacity(0);
  Engine::FadeTo(canvas, 1, 0.3f).InRealTime();
}

}  // namespace DiceGame
