#include "engine/drawing/mesh.h"

namespace Engine {

namespace {

// Radius of a die's edges; larger is rounder and leaves less room for the pictures.
constexpr float EdgeRadius = 0.11f;
constexpr float FlatHalf = 0.5f - EdgeRadius;
// Steps from the flat side to the middle of the edge.
constexpr int EdgeSteps = 4;
// From the middle of a side to the frame of its picture. The ground between frame and picture is as wide on both sides
// of this line, so that neither shows a seam there.
constexpr float InsideHalf = 0.82f * FlatHalf;

// A band on the edges begins so far from the flat part, and leaves the pictures' frames alone.
constexpr float BandStart = 0.012f;
// How far it is raised at its inner and its outer end: it covers the edges without flicker, and still shows a little
// where they turn away from the viewer.
constexpr float InnerLift = 0.003f, OuterLift = 0.025f;

// Planes are divided into squares of about this size, because cloth is lit at their corners.
constexpr float SquareSize = 1;

// How a side is seen from outside: right and up lie in the picture, out points at the viewer.
struct Side {
  Vec3 right, up, out;
  Side(Vec3 out, Vec3 up) : right(glm::cross(up, -out)), up(up), out(out) {}
};
const std::array<Side, 6> Sides = {Side(Up, Forward), Side(-Up, -Forward), Side(-Right, Up),
                                   Side(Right, Up),   Side(Forward, Up),   Side(-Forward, Up)};

void AddQuad(Mesh::Part& part, const std::array<Vertex, 4>& corners) {
  auto first = static_cast<std::uint32_t>(part.vertices.size());
  part.vertices.insert(part.vertices.end(), corners.begin(), corners.end());
  for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) part.triangles.push_back(first + corner);
}

// A point of a sharp cube, pulled in onto the rounded one.
Vertex Rounded(Vec3 point) {
  Vec3 inner = glm::clamp(point, Vec3(-FlatHalf), Vec3(FlatHalf));
  Vec3 normal = Normalized(point - inner);
  return {inner + normal * EdgeRadius, normal};
}

// Its squares are exactly those of the flat part of the body, so that it covers that part without flicker.
Mesh::Part SidePicture(const Side& side) {
  constexpr std::array lines{-FlatHalf, -InsideHalf, InsideHalf, FlatHalf};
  Mesh::Part part;
  for (size_t y = 0; y < 3; ++y)
    for (size_t x = 0; x < 3; ++x) {
      const bool isInside = x == 1 && y == 1;
      const auto at = [&](float right, float up) {
        Vertex vertex = Rounded(side.right * right + side.up * up + side.out * 0.5f);
        vertex.uv = Vec2(0.5f) + Vec2(right, -up) / (2 * FlatHalf);
        vertex.turningHalf = isInside ? InsideHalf / (2 * FlatHalf) : 0;
        return vertex;
      };
      AddQuad(part, {at(lines[x], lines[y]), at(lines[x + 1], lines[y]), at(lines[x + 1], lines[y + 1]),
                     at(lines[x], lines[y + 1])});
    }
  return part;
}

// The grid lines of a side, from edge to edge: equal angles on the round, on the flat those of its picture.
std::array<float, 2 * EdgeSteps + 4> GridLines() {
  std::array<float, 2 * EdgeSteps + 4> lines;
  lines[EdgeSteps + 1] = -InsideHalf;
  lines[EdgeSteps + 2] = InsideHalf;
  for (int step = 0; step <= EdgeSteps; ++step) {
    float line = FlatHalf + EdgeRadius * std::tan(Pi / 4 * static_cast<float>(step) / EdgeSteps);
    lines[EdgeSteps + 3 + step] = line;
    lines[EdgeSteps - step] = -line;
  }
  return lines;
}

void AddBodySide(Mesh::Part& body, const Side& side) {
  const auto lines = GridLines();
  auto at = [&](size_t x, size_t y) { return Rounded(side.right * lines[x] + side.up * lines[y] + side.out * 0.5f); };
  for (size_t y = 0; y + 1 < lines.size(); ++y)
    for (size_t x = 0; x + 1 < lines.size(); ++x)
      AddQuad(body, {at(x, y), at(x + 1, y), at(x + 1, y + 1), at(x, y + 1)});
}

// The band's vertices from the inside outwards, beside a corner of the upper side's flat part. The angle is that of a
// clock's hand in the corner.
std::vector<Vertex> LineAcrossBand(Vec2 corner, float angle) {
  const Vec2 hand(std::cos(angle), std::sin(angle));
  const auto at = [](Vec2 place, float height) { return Vec3(place.x, height, place.y); };
  // The corners inside are as round as those of the frames.
  const Vec2 inner = corner - EdgeRadius * glm::sign(corner) + (EdgeRadius + BandStart) * hand;
  std::vector<Vertex> line{{at(inner, 0.5f + InnerLift), Up, {0, 0.5f}}};
  for (int step = 0; step <= 2 * EdgeSteps; ++step) {
    const float share = static_cast<float>(step) / (2 * EdgeSteps);
    const float tilt = glm::mix(BandStart / EdgeRadius, Pi / 2, share);
    const Vec3 normal = at(std::sin(tilt) * hand, std::cos(tilt));
    const float reach = EdgeRadius + glm::mix(InnerLift, OuterLift, share);
    line.push_back({at(corner, FlatHalf) + reach * normal, normal, {share, 0.5f}});
  }
  return line;
}

}  // namespace

Mesh::Mesh(std::vector<Part> parts) : parts(std::move(parts)) {
  bool isFirst = true;
  for (const Part& part : this->parts)
    for (const Vertex& vertex : part.vertices) {
      bounds.min = isFirst ? vertex.position : glm::min(bounds.min, vertex.position);
      bounds.max = isFirst ? vertex.position : glm::max(bounds.max, vertex.position);
      isFirst = false;
    }
}

MeshRef RoundedCube() {
  std::vector<Mesh::Part> parts;
  for (const Side& side : Sides) parts.push_back(SidePicture(side));
  Mesh::Part body;
  for (const Side& side : Sides) AddBodySide(body, side);
  parts.push_back(std::move(body));
  return std::make_shared<Mesh>(std::move(parts));
}

MeshRef BandAroundSide() {
  std::vector<std::vector<Vertex>> lines;
  for (Vec2 corner : {Vec2(1, 1), Vec2(-1, 1), Vec2(-1, -1), Vec2(1, -1)})
    for (int step = 0; step <= 2 * EdgeSteps; ++step) {
      const float fromDiagonal = (static_cast<float>(step) / (2 * EdgeSteps) - 0.5f) * Pi / 2;
      lines.push_back(LineAcrossBand(FlatHalf * corner, std::atan2(corner.y, corner.x) + fromDiagonal));
    }
  Mesh::Part band;
  for (size_t i = 0; i < lines.size(); ++i) {
    const auto &line = lines[i], &next = lines[(i + 1) % lines.size()];
    for (size_t out = 0; out + 1 < line.size(); ++out)
      AddQuad(band, {line[out], line[out + 1], next[out + 1], next[out]});
  }
  return std::make_shared<Mesh>(std::vector{std::move(band)});
}

MeshRef Plane(float width, float depth) {
  auto steps = [](float length) { return std::clamp(static_cast<int>(length / SquareSize), 1, 100); };
  const int columns = steps(width), rows = steps(depth);
  auto corner = [&](int x, int z) {
    Vec2 share(static_cast<float>(x) / columns, static_cast<float>(z) / rows);
    return Vertex{{(share.x - 0.5f) * width, 0, (share.y - 0.5f) * depth}, Up, {share.x, 1 - share.y}};
  };
  std::vector<Mesh::Part> parts(1);
  parts[0].vertices.reserve(4 * columns * rows);
  parts[0].triangles.reserve(6 * columns * rows);
  for (int z = 0; z < rows; ++z)
    for (int x = 0; x < columns; ++x)
      AddQuad(parts[0], {corner(x, z), corner(x + 1, z), corner(x + 1, z + 1), corner(x, z + 1)});
  return std::make_shared<Mesh>(std::move(parts));
}

}  // namespace Engine
