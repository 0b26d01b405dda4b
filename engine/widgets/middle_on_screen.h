#pragma once

#include "engine/widgets/widget.h"

namespace Engine {

// In pixels, as the pointer counts them.
inline Vec2 MiddleOnScreen(const Widget& widget) {
  return widget.ToScreen((widget.LowerLeft() + widget.UpperRight()) / 2.0f);
}

}  // namespace Engine
