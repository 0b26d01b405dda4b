#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "game/dice/table.h"
#include "game/flow/run_systems.h"
#include "game/scenes/room.h"

namespace DiceGame {

void BuildTableScene() {
  BuildRoom();
  auto& world = Engine::World::Current();
  world.Create("Table", nullptr, BuildTable);
  world.Create("Run", nullptr, AddRunSystems);
  Engine::AddCanvas("Table");
}

}  // namespace DiceGame
