#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "game/dice/table.h"
#include "game/flow/run_systems.h"
#include "game/scenes/room.h"
#include "game/ui/selection/dice_face_selection_ui.h"

namespace DiceGame {

void BuildTableScene() {
  BuildRoom();
  auto& world = Engine::World::Current();
  world.Create("Table", nullptr, BuildTable);
  world.Create("Run", nullptr, AddRunSystems);
  BuildSelectionPanel(Engine::AddCanvas("Table"));
}

}  // namespace DiceGame
