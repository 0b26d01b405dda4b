#pragma once

#include <deque>

#include "engine/drawing/stage.h"

namespace Engine {

// A fading band along the way that its object came. Its points are taken when the picture is, so it costs nothing
// while nobody looks.
class Trail : public Visible {
 public:
  // Seconds of game time after which the band has faded.
  float lifetime = 0.25f;
  float width = 0.5f;
  Color color{1, 0.95f, 0.8f, 0.35f};

  void Start() { isEmitting = true; }
  // What is there still fades.
  void Stop() { isEmitting = false; }
  void Clear() { points.clear(); }
  void AddTo(Picture& picture) override;

 private:
  struct Point {
    Vec3 position;
    double time;
  };
  std::deque<Point> points;
  bool isEmitting = false;
};

}  // namespace Engine
