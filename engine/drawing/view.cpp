#include "engine/drawing/view.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Engine {

namespace {
// The shape of window that the game is laid out for.
constexpr float FullWidth = 16.0f / 9;
}  // namespace

float View::Slope(float aspect) const {
  return std::tan(glm::radians(fieldOfView) / 2) * std::max(1.0f, FullWidth / aspect);
}

Mat4 View::Matrix(float aspect) const {
  Mat4 toCamera = glm::mat4_cast(glm::inverse(rotation)) * glm::translate(Mat4(1), -position);
  // The one place where left-handed space becomes that of OpenGL.
  Mat4 projection = glm::perspectiveLH_NO(2 * std::atan(Slope(aspect)), aspect, nearest, farthest);
  return glm::translate(Mat4(1), Vec3(shift * 2.0f, 0)) * projection * toCamera;
}

Ray View::ScreenRay(Vec2 point, Vec2 screenSize) const {
  Vec2 half = screenSize / 2.0f;
  Vec2 fromCenter = point - half - shift * screenSize;
  float distance = half.y / Slope(screenSize.x / screenSize.y);
  return {position, rotation * Normalized(Vec3(fromCenter, distance))};
}

Vec3 View::WorldToScreen(Vec3 point, Vec2 screenSize) const {
  Vec4 clip = Matrix(screenSize.x / screenSize.y) * Vec4(point, 1);
  return {(Vec2(clip) / clip.w * 0.5f + 0.5f) * screenSize, clip.w};
}

}  // namespace Engine
