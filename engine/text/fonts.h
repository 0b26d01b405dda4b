#pragma once

#include <pango/pango.h>

namespace Engine {

enum class Font { Text, Display };

// The game's fonts are loaded for this program alone; signs that they lack come from the system's.
PangoContext* TextContext();

// A letter height in canvas units.
PangoFontDescription* DescribeFont(Font font, float size, bool bold, bool italic);

}  // namespace Engine
