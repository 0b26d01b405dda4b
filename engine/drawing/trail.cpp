#include "engine/drawing/trail.h"

namespace Engine {

void Trail::AddTo(Picture& picture) {
  const double now = World::Current().GameClock().now;
  if (isEmitting && (points.empty() || points.back().time < now)) points.push_back({GetObject().Position(), now});
  while (!points.empty() && now - points.front().time >= lifetime) points.pop_front();
  if (points.size() < 2) return;
  std::vector<TrailPoint>& band = picture.trails.emplace_back();
  for (const Point& point : points) {
    float left = 1 - static_cast<float>(now - point.time) / lifetime;
    band.push_back({point.position, width * left, color.WithAlpha(color.a * left)});
  }
}

}  // namespace Engine
