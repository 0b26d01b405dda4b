#pragma once

#include "engine/sprites/look.h"

namespace Engine::Look {

// A panel whose ground has a colour: what kind of news stands on it can be seen before it is read.
SpriteRef TintedPanel(Color tint);

}  // namespace Engine::Look
