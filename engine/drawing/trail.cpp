/*
 * Whenever a picture is made, adds the object's place to a queue of timed points, drops the
 * expired ones from its front and hands the picture a band from the rest.
 */
#include "engine/drawing/trail.h"

namespace Engine {

void Trail::AddTo(Picture& picture) {
  const double now = World::Current().GameClock().now;
  const Vec3 here = GetObject().Position();
  // Points that lie closer together would fold the band where it bends.
  const bool isNew = points.empty() || glm::distance(points.back().position, here) > width / 2;
  if (isEmitting && isNew) points.push_back({here, now});
  while (!points.empty() && now - points.front().time >= lifetime) points.pop_front();
  std::vector<TrailPoint> band;
  for (const Point& point : points) {
    // With a lifetime of 0.25, a point 0.1 seconds old keeps 0.6 of its width and alpha.
    float left = 1 - static_cast<float>(now - point.time) / lifetime;
    band.push_back({point.position, width * left, color.WithAlpha(color.a * left)});
  }
  // Not stored: it only joins the band to the object until the next point is due.
  if (isEmitting && !isNew) band.push_back({here, width, color});
  if (band.size() > 1) picture.trails.push_back(std::move(band));
}

}  // namespace Engine
