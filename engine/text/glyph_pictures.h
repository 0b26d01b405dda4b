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

// A letter moves on its line in quarters of a pixel: finer steps can't be seen, coarser ones make uneven words.
inline constexpr int GlyphSteps = 4;

const GlyphPicture& FindGlyphPicture(PangoFont* font, unsigned id, float pixelsPerUnit, int step);

}  // namespace Engine
