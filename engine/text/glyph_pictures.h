#pragma once

#include <pango/pango.h>

#include "engine/drawing/texture.h"

namespace Engine {

// One letter as white on nothing, to be tinted when drawn. All labels share them: a changed text costs no new picture.
struct GlyphPicture {
  TextureRef texture;
  // From the letter's place on its line to the picture's upper left corner, in pixels, y down.
  int left = 0;
  int top = 0;
  // Emoji bring their own colours and take only the tint's opacity.
  bool isColored = false;
};

// In which parts of a pixel letters of such a height, in pixels, move on their line: finer ones can't be seen, coarser
// ones make uneven words.
inline int StepsInAPixel(float height) { return height < 40 ? 4 : height < 80 ? 2 : 1; }

// So much of a pixel further right.
const GlyphPicture& FindGlyphPicture(PangoFont* font, unsigned id, float pixelsPerUnit, float shift);

}  // namespace Engine
