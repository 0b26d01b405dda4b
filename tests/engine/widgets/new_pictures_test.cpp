#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "engine/sprites/new_pictures.h"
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

  for (const char* name : {"Third", "Fourth", "Fifth"})
    AddWidget<Image>(canvas, name, Place::Fill(), SlowPicture());
  for (size_t shown : {2, 2, 5}) EXPECT_EQ(interface.Quads().size(), shown);

  for (int more = 0; more < 9; ++more) AddWidget<Image>(canvas, "More", Place::Fill(), SlowPicture());
  for (size_t shown : {5, 5, 5, 14}) EXPECT_EQ(interface.Quads().size(), shown) << "nobody waits for long";
  for (const Quad& quad : interface.Quads()) EXPECT_FALSE(quad.texture->pixels.empty());
}

}  // namespace
}  // namespace Engine
