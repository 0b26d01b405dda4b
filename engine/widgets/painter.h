#pragma once

#include <vector>

#include "engine/drawing/quad.h"
#include "engine/sprites/screen_map.h"
#include "engine/sprites/sprite.h"
#include "engine/text/rich_text.h"

namespace Engine {

// Where a widget's rectangle lies on the screen (x, y, width, height), as far as `around` lets it be seen.
Vec4 VisiblePart(const ScreenMap& map, Vec2 lowerLeft, Vec2 size, const std::optional<Vec4>& around);

// What a widget draws with, in its own units.
class Painter {
 public:
  Painter(std::vector<Quad>& quads, const ScreenMap& map, float opacity, const std::optional<Vec4>& clip = {})
      : quads(quads), map(map), opacity(opacity), clip(clip) {}

  float PixelsPerUnit() const { return map.pixelsPerUnit; }
  // The nearest point on the grid of pixels.
  Vec2 Snap(Vec2 point) const;
  // From here on nothing is drawn outside this rectangle.
  void ClipTo(Vec2 lowerLeft, Vec2 size) { clip = VisiblePart(map, lowerLeft, size, clip); }

  void DrawRect(Vec2 lowerLeft, Vec2 size, Color color);
  void DrawSprite(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Color tint);
  // Only the left part of the sprite, from 0 to 1. A sprite of nine parts is shortened instead, so that it keeps its
  // end.
  void DrawSpritePart(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, float part, Color tint);
  // Leaves a rectangle free, given in parts of the sprite's size from its upper left corner: what moves there is a
  // sprite of its own, and the large one stays as it is.
  void DrawSpriteAround(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Vec2 holeFrom, Vec2 holeTo, Color tint);
  void DrawText(const RichText& text, Vec2 upperLeft, Color color, int letters = RichText::AllLetters);
  void DrawTextShadow(const RichText& text, Vec2 upperLeft, Color color, int letters = RichText::AllLetters);

 private:
  void DrawNineParts(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Color tint);
  void Add(Vec2 min, Vec2 max, Vec2 uvMin, Vec2 uvMax, const TextureRef& texture, Color tint);
  void ClipFrom(size_t first);
  Color Faded(Color color) const { return color.WithAlpha(color.a * opacity); }

  std::vector<Quad>& quads;
  ScreenMap map;
  float opacity;
  std::optional<Vec4> clip;
};

}  // namespace Engine
