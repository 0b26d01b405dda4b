#include "engine/widgets/canvas.h"

#include "engine/widgets/interface.h"

namespace Engine {

Canvas::Canvas(int order) {
  SetOrder(order);
  Interface::Current().canvases.push_back(this);
}

}  // namespace Engine
