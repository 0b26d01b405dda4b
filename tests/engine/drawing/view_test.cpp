/*
 * Checks that projecting a world point to the screen and casting a ray back through it agree, with
 * and without a shift and in windows of several shapes.
 */
#include "engine/drawing/view.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

constexpr Vec2 Screen{1280, 720};

View TableView() {
  View view;
  // Aims the camera at (0, 0, -0.5), so that point must land in the middle of the screen, at (640,
  // 360).
  view.rotation = LookAlong(Vec3(0, 0, -0.5f) - view.position);
  return view;
}

TEST(ViewTest, RightIsRightAndFarIsHighOnTheScreen) {
  View view = TableView();
  Vec3 center = view.WorldToScreen({0, 0, -0.5f}, Screen);
  EXPECT_NEAR(center.x, 640, 0.01);
  EXPECT_NEAR(center.y, 360, 0.01);
  EXPECT_GT(view.WorldToScreen({1, 0, 0}, Screen).x, 640);
  EXPECT_GT(view.WorldToScreen({0, 0, 2}, Screen).y, 360);
  EXPECT_LT(view.WorldToScreen({0, 0, -40}, Screen).z, 0);
}

TEST(ViewTest, ARayThroughThePointOfAThingMeetsIt) {
  for (Vec2 shift : {Vec2(0, 0), Vec2(-0.1f, 0.05f)}) {
    View view = TableView();
    view.shift = shift;
    Vec3 thing{2.5f, 0.5f, -3};
    Ray ray = view.ScreenRay(Vec2(view.WorldToScreen(thing, Screen)), Screen);
    // The dot product of two unit vectors is 1 when they point the same way.
    EXPECT_NEAR(glm::dot(ray.direction, Normalized(thing - ray.origin)), 1, 1e-5);
  }
}

TEST(ViewTest, ANarrowWindowHidesNothingAtTheSides) {
  View view = TableView();
  Vec3 thing{5, 0.5f, -3};
  // The share of the width at which the thing appears at 1280 by 720; narrower shapes must show it
  // at the same share.
  float part = view.WorldToScreen(thing, Screen).x / Screen.x;
  for (Vec2 narrow : {Vec2(800, 600), Vec2(700, 1100)}) {
    Vec3 point = view.WorldToScreen(thing, narrow);
    EXPECT_NEAR(point.x / narrow.x, part, 1e-4);
    EXPECT_NEAR(glm::dot(view.ScreenRay(Vec2(point), narrow).direction, Normalized(thing - view.position)), 1, 1e-5);
  }
}

}  // namespace
}  // namespace Engine
