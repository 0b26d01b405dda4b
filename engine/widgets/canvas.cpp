/*
 * Enlists a new canvas with the interface and makes missing pictures finish without waiting.
 */
#include "engine/widgets/canvas.h"

#include "engine/widgets/interface.h"

namespace Engine {

Canvas::Canvas(int order) {
  SetOrder(order);
  Interface& interface = Interface::Current();
  interface.canvases.push_back(this);
  interface.patience = 0;
}

}  // namespace Engine
