#pragma once

#include <vector>

#include "engine/drawing/material.h"
#include "engine/drawing/mesh.h"
#include "engine/drawing/quad.h"
#include "engine/drawing/view.h"

namespace Engine {

struct LampLight {
  Vec3 position{3.5f, 13, -2.5f};
  // Light, not a colour of the display.
  Color color = Color{1.0f, 0.86f, 0.66f} * 2.1f;
  // Its light fades with the distance from here; the square of the distance at which a third is left.
  Vec3 poolCenter{0, 0, -0.3f};
  float poolSize = 46;
  bool operator==(const LampLight&) const = default;
};

struct Thing {
  MeshRef mesh;
  // One for each part; parts without one aren't drawn.
  std::vector<MaterialRef> materials;
  Mat4 toWorld{1};
  bool castsShadow = true;
  bool operator==(const Thing&) const = default;
};

struct Particle {
  Vec3 position;
  float size;
  Color color;
  // The way back to where its tail ends.
  Vec3 tail{0};
  // From 0, a disc with an edge, to 1, a puff of smoke.
  float softness = 0.55f;
  // From 0, which covers what lies behind, to 1, which only adds light.
  float glow = 0;
  bool operator==(const Particle&) const = default;
};

struct TrailPoint {
  Vec3 position;
  float width;
  Color color;
  bool operator==(const TrailPoint&) const = default;
};

// All that is needed to draw one frame.
struct Picture {
  // Without a camera only the interface is drawn.
  std::optional<View> view;
  LampLight lamp;
  // The room, not the interface, looks as on an old screen.
  bool isOnOldScreen = false;
  std::vector<Thing> things;
  std::vector<Particle> particles;
  std::vector<std::vector<TrailPoint>> trails;
  std::vector<Quad> quads;
};

}  // namespace Engine
