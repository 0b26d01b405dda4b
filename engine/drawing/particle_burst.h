#pragma once

#include "engine/drawing/stage.h"

namespace Engine {

// Throws out particles from its object's place, around its forward direction. They fly on game time.
class ParticleBurst : public Visible {
 public:
  int count = 12;
  // Units a second; each particle has between half and all of it.
  float speed = 4;
  // Degrees between forward and the outermost particles; 180 throws them everywhere.
  float spread = 180;
  Color color;
  // Width at the start; they shrink to nothing.
  float size = 0.12f;
  // Units a second, each second, downwards.
  float gravity = 9;
  // Seconds that the longest-lived particles last.
  float lifetime = 0.7f;

  void Play();
  void Clear() { flying.clear(); }
  bool IsPlaying() const;
  void AddTo(Picture& picture) override;

 private:
  // Where it is follows from its age, so nothing has to be done while nobody looks.
  struct Flying {
    Vec3 start, velocity;
    double born;
    float lifetime, size, gravity;
    Color color;
  };
  std::vector<Flying> flying;
};

}  // namespace Engine
