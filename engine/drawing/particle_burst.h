#pragma once

#include "engine/drawing/stage.h"

namespace Engine {

// How the particles of a burst look and fly.
struct ParticleStyle {
  int count = 12;
  // Units a second; each particle has between half and all of it.
  float speed = 4;
  // Degrees between forward and the outermost particles; 180 throws them everywhere.
  float spread = 180;
  // Units a second, each second, downwards; below 0 they rise.
  float gravity = 9;
  // How soon the air slows them down: after 1 / drag seconds two thirds of their speed are gone.
  float drag = 0;
  // Seconds that the longest-lived particles last.
  float lifetime = 0.7f;

  // One of these each, by chance.
  std::vector<Color> colors{Color()};
  // At the start; they fade to nothing.
  float opacity = 1;
  // Width of the largest ones at the start, and what it grows by until the end. Without growth they shrink to nothing.
  float size = 0.12f, growth = 0;
  // Seconds of their way that they show as a tail.
  float tail = 0;
  // 0 has an edge like a chip, 1 has none, like smoke.
  float softness = 0.55f;
  // 0 covers what lies behind, 1 only adds light to it.
  float glow = 0;
};

// Throws out particles from its object's place, around its forward direction. They fly on game time.
class ParticleBurst : public Visible, public ParticleStyle {
 public:
  void Play();
  void Clear() { flying.clear(); }
  void AddTo(Picture& picture) override;

 private:
  // Where it is follows from its age, so nothing has to be done while nobody looks.
  struct Flying {
    Vec3 start, velocity;
    double born;
    float lifetime, size;
    Color color;
    float gravity, drag, growth, tail, softness, glow;
  };
  std::vector<Flying> flying;
};

}  // namespace Engine
