#include "game/scenes/menu_scene.h"

#include "engine/base/random.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/widgets/build.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/dice_instance_data.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/scenes/room.h"
#include "game/ui/menu/main_menu.h"
#include "game/ui/toasts/achievement_notification_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Dice that somebody left on the table: other faces each time.
void LeaveDice() {
  // Along x and z, and turned by so many degrees.
  const Vec3 places[] = {
      {-0.6f, 1.5f, 13}, {-0.85f, -0.6f, 25}, {1.6f, 1.0f, 35}, {3.0f, -0.95f, -12}, {4.3f, 2.1f, 52}};
  // Nobody sees the others from the player's chair.
  constexpr int SidesSeen[] = {0, 2, 3, 5};
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  if (faces.empty()) return;
  ShowRandom().Shuffle(faces);
  for (size_t next = 0; Vec3 place : places) {
    std::vector<MaterialRef> materials;
    for (int part = 0; part <= DICE_SIDE_COUNT; ++part)
      materials.push_back(std::make_shared<Material>(Surface::Polished, Look::Ivory));
    for (int side : SidesSeen) {
      const DiceFaceData& face = *faces[next++ % faces.size()];
      materials[side]->SetTexture("_BaseMap", Look::DieSide(face.icon, RarityColorConfig::GetColor(face.rarity)));
    }
    Object& die = World::Current().Create("Die");
    die.SetPose({place.x, 0.5f, place.y}, AngleAxis(place.z, Up));
    die.Add<MeshRenderer>(RoundedCube(), materials);
  }
}

}  // namespace

void BuildMenuScene() {
  BuildRoom();
  LeaveDice();
  BuildMainMenu(AddCanvas("Menu"));
  PlaceToasts(AchievementNotificationUI::Corner::Right);
  Play(&SoundManager::SwitchToMenuMusic);
}

}  // namespace DiceGame
