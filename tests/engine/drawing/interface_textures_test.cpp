/*
 * Checks that pictures of the interface share a page in the renderer and stay right when the page
 * runs full. Show lays sprites side by side as quads and draws them together, and Seen reads back
 * the middle of one of those places. The number of draw calls shows whether the quads could be
 * drawn from one page.
 */
#include <gtest/gtest.h>

#include "engine/drawing/renderer.h"
#include "engine/drawing/window.h"
#include "engine/sprites/shapes.h"
#include "tests/window/hidden_screen.h"

namespace Engine {
namespace {

constexpr Vec2 Size{200, 200};

Sprite Plain(Color color) {
  return Sprite([color](cairo_t* cairo, Vec2) {
    SetColor(cairo, color);
    cairo_paint(cairo);
  });
}

class InterfaceTexturesTest : public testing::Test {
 protected:
  // Side by side, from the left.
  void Show(const std::vector<const Sprite*>& sprites) {
    Picture picture;
    for (const Sprite* sprite : sprites) {
      const Vec2 at(Size.x * static_cast<float>(picture.quads.size()), 0);
      picture.quads.push_back({.corners = {at, at + Vec2(Size.x, 0), at + Size, at + Vec2(0, Size.y)},
                               .tint = {},
                               .texture = sprite->At(Size, 1),
                               .clip = {}});
    }
    renderer.Draw(picture, window.Size());
  }

  Color Seen(int place) const {
    const Texture screen = renderer.Capture();
    // Rows of the capture run against y, so the middle of a picture, y 100, is in row height - 1 -
    // 100.
    const size_t row = static_cast<size_t>(screen.height - 1 - static_cast<int>(Size.y / 2));
    const size_t column = static_cast<size_t>(Size.x * (static_cast<float>(place) + 0.5f));
    const std::uint8_t* pixel = &screen.pixels[(row * static_cast<size_t>(screen.width) + column) * 4];
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, 1};
  }

  // Made in this order and destroyed in reverse: the renderer goes first and the screen last.
  HiddenScreen screen;
  Window window{"Pictures"};
  Renderer renderer;
};

TEST_F(InterfaceTexturesTest, AFullPageFindsRoomAgainAndEveryPictureStaysRight) {
  const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
  const Sprite shown = Plain(red), hidden = Plain(green);
  Show({&shown, &hidden});
  EXPECT_EQ(Seen(1), green);
  // Several times what the page holds.
  constexpr int Frames = 400;
  int slowFrames = 0;
  for (int frame = 0; frame < Frames; ++frame) {
    const Sprite passing = Plain(blue);
    Show({&shown, &passing});
    if (renderer.DrawCalls() > 1) ++slowFrames;
    if (frame % 20 != 0) continue;
    EXPECT_EQ(Seen(0), red) << frame;
    EXPECT_EQ(Seen(1), blue) << frame;
  }
  EXPECT_LT(slowFrames, Frames / 20);
  // The green picture was absent from all 400 frames, so its room may have gone to others, and it
  // must still come out right.
  Show({&shown, &hidden});
  EXPECT_EQ(Seen(1), green);
}

TEST_F(InterfaceTexturesTest, PicturesThatFillAPageBadlyAreNotUploadedAgainAndAgain) {
  // One in a row, though two would nearly fit.
  const Sprite wide = Plain({1, 0, 0, 1});
  std::vector<TextureRef> shown;
  Picture picture;
  // Seventeen widths, 1024 to 1040; one above the other they take 17 * 117 = 1989 in height.
  for (float width = 1024; width < 1041; ++width) {
    shown.push_back(wide.At({width, 117}, 1));
    picture.quads.push_back(
        {.corners = {{{0, 0}, {9, 0}, {9, 9}, {0, 9}}}, .tint = {}, .texture = shown.back(), .clip = {}});
  }
  for (int frame = 0; frame < 4; ++frame) renderer.Draw(picture, window.Size());
  // Only the last of the four frames is counted, so the earlier ones may still rearrange the page.
  EXPECT_EQ(renderer.DrawCalls(), 1);
}

}  // namespace
}  // namespace Engine
