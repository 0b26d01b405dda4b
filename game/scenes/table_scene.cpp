#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "game/dice/table.h"
#include "game/flow/run_systems.h"
#include "game/scenes/room.h"
#include "game/ui/selection/dice_face_selection_ui.h"
#include "game/ui/table/table_displays.h"
#include "game/ui/table/view_shift.h"

namespace DiceGame {

void BuildTableScene() {
  Engine::Camera& camera = BuildRoom();
  auto& world = Engine::World::Current();
  world.Create("Table", nullptr, BuildTable);
  world.Create("Run", nullptr, AddRunSystems);
  camera.GetObject().Add<ViewShift>();
  Engine::Canvas& canvas = Engine::AddCanvas("Table");
  BuildTableDisplays(canvas);
  BuildSelectionPanel(canvas);
}

}  // namespace DiceGame
