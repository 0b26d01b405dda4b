#include "engine/drawing/renderer.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/log.h"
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

  Color felt = PixelAt(drawn, {640, 150});
  EXPECT_GT(felt.g, felt.r + 0.1f);
  Vec3 groundOfTop = picture.things[1].toWorld * Vec4(0.3f, 0.5f, 0.3f, 1);
  Color ivory = PixelAt(drawn, Vec2(picture.view->WorldToScreen(groundOfTop, window.Size())));
  EXPECT_GT(ivory.r, 0.85f);
  EXPECT_GT(ivory.b, 0.6f);
  EXPECT_LT(renderer.DrawCalls(), 20);
  for (const Log::Line& line : Log::Take()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

TEST(RendererTest, ADieIsSeenThroughItsGlassWhicheverIsNearer) {
  HiddenScreen screen;
  Window window("Table");
  Renderer renderer;
  const Picture scene = TableScene();
  const Thing die = scene.things[1];
  const Vec2 top = Vec2(scene.view->WorldToScreen(die.toWorld * Vec4(0.3f, 0.5f, 0.3f, 1), window.Size()));
  for (float shift : {-0.01f, 0.01f}) {
    Picture picture = scene;
    auto glass = std::make_shared<Material>(Surface::Unlit, Color{1, 0, 0, 0.1f});
    Mat4 place = glm::scale(glm::translate(die.toWorld, {0, shift, 0}), Vec3(1.14f));
    picture.things.push_back({die.mesh, std::vector(die.materials.size(), glass), place, false});
    renderer.Draw(picture, window.Size());
    EXPECT_GT(PixelAt(renderer.Capture(), top).b, 0.5f) << shift;
  }
}

TEST(RendererTest, WhatLooksTheSameNeedntBeDrawnAgain) {
  HiddenScreen screen;
  Window window("Table");
  Renderer renderer;
  Picture picture = TableScene();
  EXPECT_FALSE(renderer.HasDrawn(picture, window.Size()));
  renderer.Draw(picture, window.Size());
  Texture room = renderer.Capture();
  EXPECT_TRUE(renderer.HasDrawn(picture, window.Size()));
  EXPECT_FALSE(renderer.HasDrawn(picture, window.Size() / 2.0f));

  // The interface changes, and the room behind it stays as it was.
  const size_t quads = picture.quads.size();
  picture.quads.push_back(
      {.corners = {Vec2(0, 0), {10, 0}, {10, 10}, {0, 10}}, .tint = {1, 0, 0, 1}, .texture = {}, .clip = {}});
  EXPECT_FALSE(renderer.HasDrawn(picture, window.Size()));
  renderer.Draw(picture, window.Size());
  EXPECT_EQ(PixelAt(renderer.Capture(), {5, 5}), (Color{1, 0, 0, 1}));
  picture.quads.resize(quads);
  renderer.Draw(picture, window.Size());
  EXPECT_EQ(renderer.Capture().pixels, room.pixels);

  // A side that lights up keeps its material.
  picture.things[1].materials[0]->SetColor("_EmissionColor", {1, 1, 1, 1});
  EXPECT_FALSE(renderer.HasDrawn(picture, window.Size()));
  renderer.Draw(picture, window.Size());
  room = renderer.Capture();

  // An old screen is dim in its corners.
  picture.isOnOldScreen = true;
  EXPECT_FALSE(renderer.HasDrawn(picture, window.Size()));
  renderer.Draw(picture, window.Size());
  EXPECT_LT(PixelAt(renderer.Capture(), {5, 5}).g, PixelAt(room, {5, 5}).g * 0.9f);
  picture.isOnOldScreen = false;
  renderer.Draw(picture, window.Size());
  EXPECT_EQ(renderer.Capture().pixels, room.pixels);
}

}  // namespace
}  // namespace Engine
