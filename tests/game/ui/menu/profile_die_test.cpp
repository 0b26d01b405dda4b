/*
 * Loads the menu scene, opens the dice profile selection and closes it again, and compares how
 * high the camera stands after each step.
 */
#include "game/ui/menu/profile_die.h"

#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/objects/world.h"
#include "game/flow/scene_loader.h"
#include "game/scenes/scenes.h"
#include "game/ui/menu/dice_profile_selection_ui.h"

namespace DiceGame {
namespace {

TEST(ProfileDie, ThePlayerLeansBackWhenItIsPutAway) {
  Engine::World world;
  const auto heightOfEyes = [&world] {
    // Twenty frames of 0.1 s give a camera move two seconds to end before the height is read.
    for (int frame = 0; frame < 20; ++frame) world.RunFrame(0.1f);
    return world.Find<Engine::Camera>()->GetObject().Position().y;
  };
  AddScenes();
  SceneLoader::LoadMenuScene();
  const float atFirst = heightOfEyes();
  DiceProfileSelectionUI::Instance().Show();
  EXPECT_LT(heightOfEyes(), atFirst / 2);
  DiceProfileSelectionUI::Instance().Close();
  EXPECT_FLOAT_EQ(heightOfEyes(), atFirst);
}

}  // namespace
}  // namespace DiceGame
