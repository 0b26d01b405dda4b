#pragma once

#include <vector>

#include "engine/drawing/picture.h"
#include "engine/objects/world.h"

namespace Engine {

// A component that can be seen. It costs nothing until a picture is asked for.
class Visible : public Component {
 public:
  void Activated() override;
  void Deactivated() override;
  virtual void AddTo(Picture& picture) = 0;
};

// Everything visible in the world. A service: World::Current().Service<Stage>().
class Stage {
 public:
  explicit Stage(World&) {}
  // The room as it is now, without the interface. Trails take their points here: call it once a drawn frame.
  Picture TakePicture() const;

 private:
  friend class Visible;
  std::vector<Visible*> shown;
};

}  // namespace Engine
