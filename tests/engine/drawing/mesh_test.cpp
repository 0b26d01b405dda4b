#include "engine/drawing/mesh.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(MeshTest, EveryTriangleOfADieFacesOutwards) {
  for (const MeshRef& mesh : {RoundedCube(), BandAroundSide()})
    for (const Mesh::Part& part : mesh->Parts())
      for (size_t i = 0; i < part.triangles.size(); i += 3) {
        const Vertex& a = part.vertices[part.triangles[i]];
        const Vertex& b = part.vertices[part.triangles[i + 1]];
        const Vertex& c = part.vertices[part.triangles[i + 2]];
        // Left-handed space: counter-clockwise from outside turns the cross product inwards.
        Vec3 out = glm::cross(c.position - a.position, b.position - a.position);
        // Where the band is narrower, some of its triangles have no width.
        if (glm::length(out) < 1e-7f) continue;
        EXPECT_GT(glm::dot(out, a.position), 0);
        EXPECT_GT(glm::dot(out, a.normal), 0);
        EXPECT_NEAR(glm::length(a.normal), 1, 1e-4);
      }
  EXPECT_TRUE(NearlyEqual(RoundedCube()->GetBounds().Size(), Vec3(1)));
}

TEST(MeshTest, PicturesOfADieStandUprightAndUnmirrored) {
  const Vec3 outwards[] = {Up, -Up, -Right, Right, Forward, -Forward};
  MeshRef die = RoundedCube();
  ASSERT_EQ(die->Parts().size(), 7u);
  for (size_t side = 0; side < 6; ++side) {
    const std::vector<Vertex>& corners = die->Parts()[side].vertices;
    auto at = [&](Vec2 uv) {
      return std::find_if(corners.begin(), corners.end(), [&](const Vertex& v) { return v.uv == uv; })->position;
    };
    Vec3 right = at({1, 0}) - at({0, 0}), up = at({0, 0}) - at({0, 1});
    EXPECT_TRUE(NearlyEqual(corners[0].normal, outwards[side]));
    // Whoever looks at the side sees right to the right of up.
    EXPECT_TRUE(NearlyEqual(Normalized(glm::cross(up, -outwards[side])), Normalized(right))) << side;
    EXPECT_TRUE(side < 2 || NearlyEqual(Normalized(up), Up)) << side;
  }
}

}  // namespace
}  // namespace Engine
