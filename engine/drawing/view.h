#pragma once

#include "engine/base/math.h"

namespace Engine {

struct Ray {
  Vec3 origin;
  // One long.
  Vec3 direction;

  // Where it comes through this height.
  Vec3 AtHeight(float height) const { return origin + direction * ((height - origin.y) / direction.y); }
};

// Where the room is seen from. Points of the screen are pixels from its lower left corner.
struct View {
  Vec3 position{0, 10.5f, -7.5f};
  Quat rotation = NoRotation;
  // Degrees from the lower to the upper edge of the picture. A window narrower than 16:9 shows more above and below
  // instead of less at the sides.
  float fieldOfView = 45;
  // Moves the whole picture by this part of the screen, to clear the room for a panel: (-0.1, 0) is a tenth to the
  // left.
  Vec2 shift{0, 0};
  float nearest = 0.3f;
  float farthest = 100;

  bool operator==(const View&) const = default;

  Mat4 Matrix(float aspect) const;
  Ray ScreenRay(Vec2 point, Vec2 screenSize) const;
  // z is the distance in front of the camera; what lies behind it has a negative one.
  Vec3 WorldToScreen(Vec3 point, Vec2 screenSize) const;

 private:
  // How fast the upper edge rises with the distance.
  float Slope(float aspect) const;
};

}  // namespace Engine
