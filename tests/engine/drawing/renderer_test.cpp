/*
 * Draws pictures in a window on a hidden screen and judges the pixels that Capture reads back. The
 * tests start from TableScene or build a picture of their own, and several change it and draw
 * again with the same renderer, so that what it keeps between frames is tested too. WorldToScreen
 * tells where a point of a thing has landed, and PixelAt takes the colour there.
 */
#include "engine/drawing/renderer.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/log.h"
#include "engine/drawing/window.h"
#include "tests/engine/drawing/table_scene.h"
#include "tests/window/hidden_screen.h"

namespace Engine {
namespace {

// y and the rows count in opposite directions: with a height of 720, y 150 is row 569. Fractions
// are cut off, and the point must lie inside the picture because it indexes the pixels directly.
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
  // The felt is things[0] and the first die things[1]. The top of a die of side 1 is at y 0.5, and
  // 0.3 along both other axes leads away from the icon to bare ivory.
  Vec3 groundOfTop = picture.things[1].toWorld * Vec4(0.3f, 0.5f, 0.3f, 1);
  Color ivory = PixelAt(drawn, Vec2(picture.view->WorldToScreen(groundOfTop, window.Size())));
  EXPECT_GT(ivory.r, 0.85f);
  EXPECT_GT(ivory.b, 0.6f);
  // Five dice of seven parts each would take 35 calls if drawn one by one.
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
  // The glass is the die's own mesh at 1.14 times its size, so its top is at 0.56 or 0.58 over a
  // die that ends at 0.5. Its middle lies once below the die's and once above, so going by middles
  // alone would change the order of drawing.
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
  // Compared byte by byte with the first capture: no trace of the red quad may stay behind in the
  // room.
  EXPECT_EQ(renderer.Capture().pixels, room.pixels);

  // A side that lights up keeps its material.
  picture.things[1].materials[0]->SetColor("_EmissionColor", {1, 1, 1, 1});
  // The picture still points to the same material, so comparing pointers would miss this change;
  // what is inside has to be noticed.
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

TEST(RendererTest, AFrameStaysOnItsSideWhileThePictureTurns) {
  HiddenScreen screen;
  Window window("Table");
  Renderer renderer;
  Picture picture = TableScene();
  const TextureRef empty = DiceGame::Look::DieSide({"", {0.2f, 0.5f, 0.1f, 1}});
  const auto draw = [&](float turn) {
    for (size_t side = 0; side < 6; ++side) {
      picture.things[1].materials[side]->SetTexture("_BaseMap", empty);
      picture.things[1].materials[side]->SetPictureTurn(turn);
    }
    renderer.Draw(picture, window.Size());
    return renderer.Capture().pixels;
  };
  // An eighth of a full turn takes the corners of a square frame farthest from their places, so a
  // frame that turned along would change far more than 30 pixels.
  const auto resting = draw(0), turning = draw(Pi / 4);
  int changed = 0;
  // Steps of four compare red alone, the first byte of each pixel.
  for (size_t i = 0; i < resting.size(); i += 4) changed += std::abs(resting[i] - turning[i]) > 20;
  // The corners of the frame may lose a shade.
  EXPECT_LT(changed, 30);
}

// As many as a player sees who leafs through all sets of dice.
TEST(RendererTest, EachThingKeepsItsPictureHoweverManyThereAre) {
  HiddenScreen screen;
  Window window("Pictures");
  Renderer renderer;
  constexpr int Columns = 10, Count = 60;
  // Red goes by the remainder of six and green by odd and even: picture 7 gets red 0.2 and green
  // 1. Neighbouring numbers always differ in green.
  const auto colorOf = [](int picture) {
    return Color{0.2f * static_cast<float>(picture % 6), picture % 2 ? 1.0f : 0, 1, 1};
  };
  const auto paint = [&](int number) {
    const Color color = colorOf(number);
    const auto part = [](float share) { return static_cast<std::uint8_t>(std::lround(share * 255)); };
    auto texture = std::make_shared<Texture>(Texture{8, 8, {}});
    for (int pixel = 0; pixel < 8 * 8; ++pixel)
      texture->pixels.insert(texture->pixels.end(), {part(color.r), part(color.g), part(color.b), 255});
    return std::make_shared<Material>(Surface::Unlit, Color{}, texture);
  };
  Picture picture;
  picture.view.emplace();
  picture.view->rotation = LookAlong(Vec3(0, 0, -0.5f) - picture.view->position);
  for (int i = 0; i < Count; ++i) {
    // Squares of 0.4 at steps of 0.5 never overlap; x runs from -2 to 2.5 and z from -1.5 to 1.
    const Vec3 place(0.5f * static_cast<float>(i % Columns) - 2, 0, 0.5f * static_cast<float>(i / Columns) - 1.5f);
    picture.things.push_back({Plane(0.4f, 0.4f), {paint(i)}, glm::translate(Mat4(1), place), false});
  }
  // The second time, every third has another picture, in the room that the old one has left.
  for (int turn = 0; turn < 2; ++turn) {
    renderer.Draw(picture, window.Size());
    const Texture drawn = renderer.Capture();
    for (int i = 0; i < Count; ++i) {
      const Thing& thing = picture.things[i];
      const Color seen =
          PixelAt(drawn, Vec2(picture.view->WorldToScreen(thing.toWorld * Vec4(0, 0, 0, 1), window.Size())));
      // In the second round thing 3 wears picture 4, so its green must have gone from 1 to 0.
      const Color wanted = colorOf(turn == 1 && i % 3 == 0 ? i + 1 : i);
      EXPECT_NEAR(seen.r, wanted.r, 0.02f) << i;
      EXPECT_NEAR(seen.g, wanted.g, 0.02f) << i;
    }
    for (int i = 0; i < Count; i += 3) picture.things[i].materials = {paint(i + 1)};
  }
}

}  // namespace
}  // namespace Engine
