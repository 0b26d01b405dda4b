/*
 * Gathers the object's place and the camera's own settings into a View, which converts between
 * screen and world.
 */
#include "engine/drawing/camera.h"

#include "engine/drawing/screen.h"

namespace Engine {

View Camera::GetView() const {
  View view;
  view.position = GetObject().Position();
  view.rotation = GetObject().Rotation();
  view.fieldOfView = fieldOfView;
  view.shift = shift;
  return view;
}

Ray Camera::ScreenRay(Vec2 point) const { return GetView().ScreenRay(point, World::Current().Service<Screen>().size); }

Vec3 Camera::WorldToScreen(Vec3 point) const {
  return GetView().WorldToScreen(point, World::Current().Service<Screen>().size);
}

void Camera::AddTo(Picture& picture) {
  // The first camera to come here wins; later ones leave its view alone.
  if (!picture.view) picture.view = GetView();
}

}  // namespace Engine
