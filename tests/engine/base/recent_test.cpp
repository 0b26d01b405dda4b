/*
 * Checks what a cache of ten keeps while a hundred other keys pass through it.
 */
#include "engine/base/recent.h"

#include <gtest/gtest.h>

#include <string>

namespace Engine {
namespace {

TEST(Recent, KeepsWhatIsHeldOrWantedAndForgetsTheRest) {
  Recent<int, std::string> names(10);
  int made = 0;
  const auto find = [&](int key) {
    return names.Find(key, [&] {
      ++made;
      return std::to_string(key);
    });
  };
  const auto held = find(-1);
  const std::weak_ptr<const std::string> wanted = find(-2), unused = find(-3);
  for (int key = 0; key < 100; ++key) {
    find(key);
    find(-2);
  }
  EXPECT_EQ(find(-1), held);
  EXPECT_FALSE(wanted.expired());
  EXPECT_TRUE(unused.expired());
  // The three negative keys and the hundred others were made once each; asking for -3 again below
  // makes it anew.
  EXPECT_EQ(made, 103);
  EXPECT_EQ(*find(-3), "-3");
}

}  // namespace
}  // namespace Engine
