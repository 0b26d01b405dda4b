/*
 * Checks that a shark looking around can be shown by laying a small picture of the eyes over an
 * unchanging portrait. For each pose and gaze the whole picture is drawn and compared pixel by
 * pixel, with the eye picture inside the eye rectangle and with the portrait outside it.
 */
#include "game/look/shark.h"

#include <gtest/gtest.h>

namespace DiceGame {
namespace {

using namespace Engine;

// The soft edge of a line may differ a little where a picture begins elsewhere.
bool AreAlike(const Texture& one, Vec2 at, const Texture& other, Vec2 otherAt) {
  const auto pixel = [](const Texture& texture, Vec2 place) {
    // Rows follow one another with four bytes a pixel: at a width of 301, the pixel x 2, y 1
    // begins at (301 + 2) * 4 = 1212.
    return &texture.pixels[(static_cast<size_t>(place.y) * texture.width + static_cast<size_t>(place.x)) * 4];
  };
  return std::equal(pixel(one, at), pixel(one, at) + 4, pixel(other, otherAt),
                    [](int left, int right) { return std::abs(left - right) <= 25; });
}

TEST(Shark, OnlyThePictureOfHisEyesChangesWhenHeLooksAround) {
  constexpr int Pixels = 301;
  const SharkEyes eyes = FindSharkEyes(Pixels);
  for (SharkPose pose : {SharkPose::Calm, SharkPose::Pleased, SharkPose::Angry, SharkPose::Beaten}) {
    const TextureRef portrait = DrawShark({.pose = pose}, Pixels);
    for (Vec2 gaze : {Vec2(-1, 0), Vec2(1, 0), Vec2(0, -1), Vec2(0, 1)}) {
      const SharkLook look{.pose = pose, .gaze = gaze};
      const TextureRef whole = DrawShark(look, Pixels), part = DrawSharkEyes(look, Pixels);
      int wrong = 0;
      for (int y = 0; y < Pixels; ++y)
        for (int x = 0; x < Pixels; ++x) {
          const Vec2 at(x, y);
          const bool isEye = glm::all(glm::greaterThanEqual(at, eyes.from)) && glm::all(glm::lessThan(at, eyes.to));
          // The eye picture has its own origin at eyes.from, so that corner is subtracted; the
          // portrait shares the coordinates of the whole.
          wrong += !(isEye ? AreAlike(*whole, at, *part, at - eyes.from) : AreAlike(*whole, at, *portrait, at));
        }
      EXPECT_EQ(wrong, 0) << static_cast<int>(pose) << " " << gaze.x << " " << gaze.y;
    }
  }
}

}  // namespace
}  // namespace DiceGame
