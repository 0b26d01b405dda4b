#include "engine/drawing/stage.h"

namespace Engine {

void Visible::Activated() { World::Current().Service<Stage>().shown.push_back(this); }

void Visible::Deactivated() { std::erase(World::Current().Service<Stage>().shown, this); }

Picture Stage::TakePicture() const {
  Picture picture;
  for (Visible* visible : shown)
    if (visible->IsActive()) visible->AddTo(picture);
  return picture;
}

}  // namespace Engine
