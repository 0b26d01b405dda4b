#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "game/scenes/room.h"

namespace DiceGame {

void BuildTableScene() {
  BuildRoom();
  Engine::AddCanvas("Table");
}

}  // namespace DiceGame
