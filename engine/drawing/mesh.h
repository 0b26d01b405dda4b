#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/math.h"

namespace Engine {

struct Vertex {
  Vec3 position;
  // Outwards, one long.
  Vec3 normal;
  // (0, 0) is the upper left corner of the picture, (1, 1) the lower right one.
  Vec2 uv{0};
  // From the middle of the picture to the end of what turns, where the picture is turned; 0 in a frame, which stays.
  float turningHalf = 0.5f;
};

struct Bounds {
  Vec3 min{0};
  Vec3 max{0};
  Vec3 Center() const { return (min + max) * 0.5f; }
  Vec3 Size() const { return max - min; }
};

// A shape in memory. The renderer uploads it when it is first drawn, so it exists without a window too.
class Mesh {
 public:
  // Each part has a material of its own. Earlier parts lie on later ones, and show them where they are transparent.
  struct Part {
    std::vector<Vertex> vertices;
    // Three a triangle, counter-clockwise as seen from outside.
    std::vector<std::uint32_t> triangles;
  };

  explicit Mesh(std::vector<Part> parts);
  const std::vector<Part>& Parts() const { return parts; }
  const Bounds& GetBounds() const { return bounds; }

 private:
  std::vector<Part> parts;
  Bounds bounds;
};
using MeshRef = std::shared_ptr<const Mesh>;

// A die, 1 wide. Parts 0 to 5 are the pictures on its sides: up, down, left, right, forward, back. Part 6 is the body.
MeshRef RoundedCube();
// Lies on the rounded edges of such a die, all around its upper side. The left end of its picture lies beside that
// side, the right one beside those around it.
MeshRef BandAroundSide();
// Lies flat and faces up, with its centre in the origin; the upper edge of its picture is forward.
MeshRef Plane(float width, float depth);

}  // namespace Engine
