#include "game/scenes/table_scene.h"

#include "engine/widgets/build.h"
#include "game/dice/table.h"
#include "game/flow/run_systems.h"
#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/scenes/room.h"
#include "game/ui/selection/dice_face_selection_ui.h"
#include "game/ui/table/table_displays.h"

namespace DiceGame {

void BuildTableScene() {
  Engine::MaterialRef felt = BuildRoom();
  auto& world = Engine::World::Current();
  world.Create("Presentation", nullptr, [&felt](Engine::Object& object) {
    object.Add<CameraShakeManager>();
    object.Add<ParticleEffectManager>().groundMaterial = felt;
  });
  world.Create("Table", nullptr, BuildTable);
  world.Create("Run", nullptr, AddRunSystems);
  Engine::Canvas& canvas = Engine::AddCanvas("Table");
  BuildTableDisplays(canvas);
  BuildSelectionPanel(canvas);
}

}  // namespace DiceGame
