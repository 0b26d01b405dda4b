#include "game/scenes/menu_scene.h"

#include "engine/base/random.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/dice_instance_data.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/profile_systems.h"
#include "game/scenes/room.h"
#include "game/services/online/online.h"
#include "game/ui/achievements/achievements_menu_ui.h"
#include "game/ui/collection/collections_ui.h"
#include "game/ui/menu/dice_profile_selection_ui.h"
#include "game/ui/menu/main_menu_ui.h"
#include "game/ui/online/online_pages.h"
#include "game/ui/settings/settings_dialog.h"
#include "game/ui/statistics/stats_panel_ui.h"
#include "game/ui/toasts/achievement_notification_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Dice that somebody left on the table: other faces each time.
Object& LeaveDice() {
  Object& all = World::Current().Create("Left dice");
  // Along x and z, and turned by so many degrees.
  const Vec3 places[] = {
      {-0.6f, 1.5f, 13}, {-0.85f, -0.6f, 25}, {1.6f, 1.0f, 35}, {3.6f, -2.5f, -12}, {1.5f, -2.1f, 52}};
  // Nobody sees the others from the player's chair.
  constexpr int SidesSeen[] = {0, 2, 3, 5};
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  if (faces.empty()) return all;
  ShowRandom().Shuffle(faces);
  for (size_t next = 0; Vec3 place : places) {
    std::vector<MaterialRef> materials;
    for (int part = 0; part <= DICE_SIDE_COUNT; ++part)
      materials.push_back(std::make_shared<Material>(Surface::Polished, Look::Ivory));
    for (int side : SidesSeen) {
      const DiceFaceData& face = *faces[next++ % faces.size()];
      materials[side]->SetTexture("_BaseMap", Look::DieSide(face.icon, RarityColorConfig::GetColor(face.rarity)));
    }
    Object& die = World::Current().Create("Die", &all);
    die.SetPose({place.x, 0.5f, place.y}, AngleAxis(place.z, Up));
    die.Add<MeshRenderer>(RoundedCube(), materials);
  }
  return all;
}

// They make room, and come back.
void Sweep(const Object& dice, bool isAway) {
  for (Object* die : dice.Children()) ScaleTo(*die, Vec3(isAway ? 0 : 1), 0.15f).With(Ease::InOutQuad);
}

}  // namespace

void BuildMenuScene() {
  EnsureProfiles();
  EnsureOnline();
  ProfileDie& die = AddProfileDie(BuildRoom());
  Object& leftDice = LeaveDice();
  Canvas& canvas = AddCanvas("Menu");
  AddWidget<Image>(canvas, "Shade", Place{{0, 0}, {0, 1}, {0, 0.5f}, {0, 0}, {1100, 0}}, Look::SideShade())
      .SetPointerTarget(false);
  BuildMainMenu(canvas);
  BuildProfileSelection(canvas, die);
  AddPage<CollectionsUI>(canvas, "Collection page");
  AddPage<AchievementsMenuUI>(canvas, "Achievements page");
  AddPage<StatsPanelUI>(canvas, "Statistics page");
  BuildSettings(canvas);
  BuildOnlinePages(canvas);
  DiceProfileSelectionUI::Instance().OnShownChanged.Subscribe(&leftDice,
                                                              [&leftDice](bool isShown) { Sweep(leftDice, isShown); });
  EnsureToasts();
  Play(&SoundManager::SwitchToMenuMusic);
}

}  // namespace DiceGame
