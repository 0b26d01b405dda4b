#include "game/scenes/menu_scene.h"

#include "engine/widgets/build.h"
#include "game/scenes/room.h"
#include "game/ui/menu/main_menu.h"

namespace DiceGame {

void BuildMenuScene() {
  BuildRoom();
  BuildMainMenu(Engine::AddCanvas("Menu"));
}

}  // namespace DiceGame
