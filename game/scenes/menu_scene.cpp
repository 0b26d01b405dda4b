#include "game/scenes/menu_scene.h"

#include "engine/base/random.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "game/dice/dice_face_visibility.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/dice_instance_data.h"
#include "game/faces/face_side.h"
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

// Its pictures are drawn while the rest of the scene is built.
class LeftDie final : public MeshRenderer {
 public:
  LeftDie() : MeshRenderer(RoundedCube(), {}) {
    for (int part = 0; part <= DICE_SIDE_COUNT; ++part)
      materials.push_back(std::make_shared<Material>(Surface::Polished, Look::Ivory));
  }

  void Print(int side, const DiceFaceData& face) {
    prints[side] = SideOf(face);
    Look::ExpectDieSide(prints[side]);
  }

  void AddTo(Picture& picture) override {
    for (const auto& [side, print] : std::exchange(prints, {}))
      materials[side]->SetTexture("_BaseMap", Look::DieSide(print));
    MeshRenderer::AddTo(picture);
  }

 private:
  std::map<int, Look::SideLook> prints;
};

// Dice that somebody left on the table: other faces each time.
Object& LeaveDice() {
  Object& all = World::Current().Create("Left dice");
  // Along x and z, and turned by so many degrees.
  const Vec3 places[] = {
      {-0.6f, 1.5f, 13}, {-0.85f, -0.6f, 25}, {1.6f, 1.0f, 35}, {3.6f, -2.5f, -12}, {1.5f, -2.1f, 52}};
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  if (faces.empty()) return all;
  ShowRandom().Shuffle(faces);
  for (size_t next = 0; Vec3 place : places) {
    Object& die = World::Current().Create("Die", &all);
    die.SetPose({place.x, 0.5f, place.y}, AngleAxis(place.z, Up));
    auto& picture = die.Add<LeftDie>();
    // Nobody sees the others from the player's chair.
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (DiceFaceVisibilityChecker::GetAngleVisibilityScore(die, side) > 0)
        picture.Print(side, *faces[next++ % faces.size()]);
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
