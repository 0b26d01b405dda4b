/*
 * Checks that icons answer to present and former names but not to other words, and that a drawn
 * icon is white enough.
 */
#include "engine/sprites/icons.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Icons, AreFoundByNameAndByFormerName) {
  EXPECT_TRUE(HasIcon("3d-glasses"));
  EXPECT_TRUE(HasIcon("zeus-sword"));
  EXPECT_TRUE(HasIcon("sattelite"));
  for (std::string name : {"", "no-such-icon", "body", "icons", "aliases"}) EXPECT_FALSE(HasIcon(name)) << name;
}

TEST(Icons, FillTheirSquareInWhite) {
  TextureRef texture = Icon("skull-crossed-bones")->At({64, 64}, 2);
  EXPECT_EQ(texture->width, 128);
  size_t white = 0;
  // Looks at the first of each pixel's four bytes; over 1638 of 16384 must be full.
  for (size_t i = 0; i < texture->pixels.size(); i += 4) white += texture->pixels[i] == 255;
  EXPECT_GT(white, 128u * 128 / 10);
}

}  // namespace
}  // namespace Engine
