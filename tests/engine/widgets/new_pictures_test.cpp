/*
 * Checks what the interface shows while pictures still have to be drawn. No frames run between the
 * calls of Quads in the first test: each call itself goes on with the drawing and returns the
 * former state until the new one is complete. The second test changes the window's size, where an
 * old picture may be stretched for a while.
 */
#include "engine/sprites/new_pictures.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"

namespace Engine {
namespace {

// Takes longer to draw than a frame has for new pictures.
SpriteRef SlowPicture() {
  return std::make_shared<Sprite>([](cairo_t*, Vec2) { std::this_thread::sleep_for(std::chrono::milliseconds(10)); });
}

TEST(NewPictures, TheInterfaceStandsStillUntilAllAreThere) {
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  AddWidget<Image>(canvas, "First", Place::Fill(), SlowPicture());
  AddWidget<Image>(canvas, "Second", Place::Fill(), SlowPicture());
  Interface& interface = Interface::Current();
  EXPECT_EQ(interface.Quads().size(), 2u) << "a new scene comes as a whole";

  for (const char* name : {"Third", "Fourth", "Fifth"}) AddWidget<Image>(canvas, name, Place::Fill(), SlowPicture());
  // Three slow pictures need three calls; until the third, the two old ones are shown alone.
  for (size_t shown : {2, 2, 5}) EXPECT_EQ(interface.Quads().size(), shown);

  for (int more = 0; more < 9; ++more) AddWidget<Image>(canvas, "More", Place::Fill(), SlowPicture());
  // Nine pictures at the pace above would take nine calls, but the fourth already brings them all.
  for (size_t shown : {5, 5, 5, 14}) EXPECT_EQ(interface.Quads().size(), shown) << "nobody waits for long";
  for (const Quad& quad : interface.Quads()) EXPECT_FALSE(quad.texture->pixels.empty());
}

TEST(NewPictures, AreDrawnOnceTheWindowsEdgeIsLetGo) {
  World world;
  const SpriteRef plain = std::make_shared<Sprite>([](cairo_t*, Vec2) {});
  AddWidget<Image>(AddCanvas("Canvas"), "Image", Place::At({0, 0}, {0, 0}, {100, 100}), plain);
  // How wide it stands on the screen, and how wide it was drawn.
  const auto widths = [] {
    const Quad& quad = Interface::Current().Quads().front();
    return std::pair(std::round(quad.corners[1].x - quad.corners[0].x), quad.texture->width);
  };
  // The image is 100 wide at full size, so its width on the screen equals the percentage.
  const auto resize = [](int percent) {
    Interface::Current().SetScreenSize(Vec2(1920, 1080) * (static_cast<float>(percent) / 100));
  };
  resize(90);
  EXPECT_EQ(widths(), std::pair(90.0f, 90)) << "nothing was there to be stretched";
  for (int percent : {85, 80, 75}) {
    resize(percent);
    world.RunFrame(0.02f);
    EXPECT_EQ(widths(), std::pair(static_cast<float>(percent), 90));
  }
  // After 0.2 seconds without a change of size the picture is drawn anew at 75.
  for (int frame = 0; frame < 10; ++frame) world.RunFrame(0.02f);
  EXPECT_EQ(widths(), std::pair(75.0f, 75));
  resize(200);
  EXPECT_EQ(widths(), std::pair(200.0f, 200)) << "no edge moves so far at once";
}

}  // namespace
}  // namespace Engine
