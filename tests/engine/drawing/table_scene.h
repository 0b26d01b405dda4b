/*
 * Gives tests a table scene with the pictures that the game's DieSide makes. The felt comes first
 * in things and the dice follow; tests that take things[1] for a die rely on this order. Materials
 * are made anew in each call, so a test may change them without touching another scene.
 */
#pragma once

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/picture.h"
#include "game/look/die_side.h"

namespace Engine {

// Five dice on felt under the lamp.
inline Picture TableScene() {
  Picture picture;
  picture.view.emplace();
  picture.view->rotation = LookAlong(Vec3(0, 0, -0.5f) - picture.view->position);
  auto felt = std::make_shared<Material>(Surface::Felt, Color::FromHex(0x2E6F4E));
  picture.things.push_back({Plane(60, 60), {felt}, Mat4(1), false});

  const std::pair<const char*, unsigned> faces[] = {{"two-coins", 0xC8BCA8},    {"bat-wing", 0xF04038},
                                                    {"abstract-050", 0x4FB4F7}, {"cut-diamond", 0xF5B100},
                                                    {"shark-bite", 0xE040F0},   {"bat-wing", 0xF04038}};
  // Places on the table and degrees about the vertical.
  const Vec3 dice[] = {
      {-2.9f, 1.1f, -13}, {-0.9f, -0.5f, 25}, {-2.05f, -2.0f, 30}, {1.7f, 0.9f, 35}, {3.0f, -0.95f, -12}};
  MeshRef die = RoundedCube();
  // Die 4 starts at shark-bite and goes on with faces 5, 0, 1, 2 and 3, so the first sides of the
  // five dice all differ.
  for (size_t i = 0; i < std::size(dice); ++i) {
    std::vector<MaterialRef> materials;
    for (size_t side = 0; side < 6; ++side) {
      auto [icon, frame] = faces[(i + side) % std::size(faces)];
      TextureRef map = DiceGame::Look::DieSide({icon, Color::FromHex(frame)});
      materials.push_back(std::make_shared<Material>(Surface::Polished, Color{}, map));
    }
    materials.push_back(std::make_shared<Material>(Surface::Polished, DiceGame::Look::Ivory));
    // The second number of a place is depth on the table, which is z in the world, and the third
    // turns the die before it is moved.
    Mat4 place = glm::translate(Mat4(1), {dice[i].x, 0.5f, dice[i].y});
    picture.things.push_back({die, materials, place * glm::mat4_cast(AngleAxis(dice[i].z, Up))});
  }
  return picture;
}

}  // namespace Engine
