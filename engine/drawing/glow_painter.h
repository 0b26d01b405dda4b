#pragma once

#include "engine/drawing/picture.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/stream_buffer.h"

namespace Engine {

// Draws particles and trails, all in one call.
class GlowPainter {
 public:
  // Returns the number of draw calls.
  int Draw(const Picture& picture, const Mat4& toScreen);

 private:
  struct Corner {
    Vec3 position;
    // Nothing is left of the colour one away from the middle.
    Vec2 fromMiddle;
    Vec4 color;
    Vec2 softnessAndGlow;
  };

  void Add(const Particle& particle, const View& view);
  void Add(const std::vector<TrailPoint>& trail, Vec3 eye);

  Shader shader{"glow.vert", "glow.frag"};
  StreamBuffer<Corner> buffer{3, 2, 4, 2};
};

}  // namespace Engine
