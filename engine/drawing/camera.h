#pragma once

#include "engine/drawing/stage.h"

namespace Engine {

// Looks along its object's forward. The first active one is shown.
class Camera : public Visible {
 public:
  // Degrees from the lower to the upper edge of the picture.
  float fieldOfView = 45;
  // Moves the whole picture by this part of the screen, to clear the room for a panel: (-0.1, 0) is a tenth to the
  // left.
  Vec2 shift{0, 0};

  View GetView() const;
  // Points of the screen are pixels from its lower left corner.
  Ray ScreenRay(Vec2 point) const;
  // z is the distance in front of the camera; what lies behind it has a negative one.
  Vec3 WorldToScreen(Vec3 point) const;
  void AddTo(Picture& picture) override;
};

}  // namespace Engine
