#include "engine/drawing/renderer.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/drawing/png.h"
#include "engine/drawing/window.h"
#include "tests/engine/drawing/table_scene.h"
#include "tests/window/hidden_screen.h"

namespace Engine {
namespace {

Color PixelAt(const Texture& picture, Vec2 point) {
  auto row = static_cast<size_t>(picture.height - 1 - static_cast<int>(point.y));
  const std::uint8_t* pixel = &picture.pixels[(row * picture.width + static_cast<size_t>(point.x)) * 4];
  return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, 1};
}

TEST(RendererTest, DiceLieLitOnGreenFelt) {
  HiddenScreen screen;
  Window window("Table");
  Renderer renderer;
  Picture picture = TableScene();
  renderer.Draw(picture, window.Size());
  Texture drawn = renderer.Capture();
  const char* file = std::getenv("VANTELO_PICTURE");
  EXPECT_TRUE(!file || SavePng(drawn, file));

  Color felt = PixelAt(drawn, {640, 150});
  EXPECT_GT(felt.g, felt.r + 0.1f);
  Vec3 cornerOfTop = picture.things[1].toWorld * Vec4(0.42f, 0.5f, 0.42f, 1);
  Color ivory = PixelAt(drawn, Vec2(picture.view->WorldToScreen(cornerOfTop, window.Size())));
  EXPECT_GT(ivory.r, 0.85f);
  EXPECT_GT(ivory.b, 0.6f);
  EXPECT_LT(renderer.DrawCalls(), 20);
  for (const Log::Line& line : Log::Take()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

}  // namespace
}  // namespace Engine
