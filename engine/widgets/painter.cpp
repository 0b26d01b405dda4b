/*
 * Turns rectangles, sprites and text in a widget's units into quads on the screen, appended to a
 * list that the caller owns. Shapes pass through Add, which maps their corners and gives them the
 * present clip, so ClipTo changes only what is drawn after it. Text is appended by RichText itself
 * and gets its clip afterwards. Colors are faded by the painter's opacity on the way.
 */
#include "engine/widgets/painter.h"

namespace Engine {

Vec4 VisiblePart(const ScreenMap& map, Vec2 lowerLeft, Vec2 size, const std::optional<Vec4>& around) {
  Vec2 corners[] = {map(lowerLeft), map(lowerLeft + size)};
  Vec2 min = glm::round(glm::min(corners[0], corners[1]));
  Vec2 max = glm::round(glm::max(corners[0], corners[1]));
  if (around) {
    min = glm::max(min, Vec2(around->x, around->y));
    max = glm::min(max, Vec2(around->x + around->z, around->y + around->w));
  }
  // Where the two rectangles don't meet, max lies below min: from 50 to 40 becomes a width of 0,
  // not -10.
  return {min, glm::max(max - min, Vec2(0))};
}

Vec2 Painter::Snap(Vec2 point) const {
  if (!map.IsPixelExact()) return point;
  // The way to the nearest pixel is measured on the screen and divided back into units: at 2
  // pixels a unit, an x that maps to 10.6 moves by 0.2.
  return point + (glm::round(map(point)) - map(point)) / map.pixelsPerUnit;
}

void Painter::Add(Vec2 min, Vec2 max, Vec2 uvMin, Vec2 uvMax, const TextureRef& texture, Color tint) {
  // min is the lower left corner, but uvMin belongs to the upper left one, as v counts down from
  // the picture's upper edge.
  quads.push_back({.corners = {map(min), map({max.x, min.y}), map(max), map({min.x, max.y})},
                   .uvMin = uvMin,
                   .uvMax = uvMax,
                   .tint = tint,
                   .texture = texture,
                   .clip = clip});
}

void Painter::DrawRect(Vec2 lowerLeft, Vec2 size, Color color) {
  // Each corner is snapped by itself, so rectangles that share an edge in units share it on the
  // screen too.
  Add(Snap(lowerLeft), Snap(lowerLeft + size), Vec2(0), Vec2(1), nullptr, Faded(color));
}

void Painter::DrawSprite(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Color tint) {
  DrawSpritePart(sprite, lowerLeft, size, 1, tint);
}

void Painter::DrawSpritePart(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, float part, Color tint) {
  part = std::clamp(part, 0.0f, 1.0f);
  if (part * size.x <= 0 || size.y <= 0) return;
  if (sprite.HasParts()) return DrawNineParts(sprite, lowerLeft, {size.x * part, size.y}, Faded(tint));
  Vec2 corner = Snap(lowerLeft);
  // Rounded like the picture itself, so that its pixels fall on those of the screen.
  if (map.IsPixelExact()) size = glm::round(size * map.pixelsPerUnit) / map.pixelsPerUnit;
  // Rectangle and picture end at the same part, so the sprite is cut and not squeezed: half of a
  // width of 80 covers 40, with u from 0 to 0.5. The texture is still chosen for the full size.
  Add(corner, corner + size * Vec2(part, 1), Vec2(0), {part, 1}, sprite.At(size, map.pixelsPerUnit), Faded(tint));
}

void Painter::DrawSpriteAround(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Vec2 holeFrom, Vec2 holeTo,
                               Color tint) {
  const TextureRef texture = sprite.At(size, map.pixelsPerUnit);
  const Vec2 corner = Snap(lowerLeft);
  const Vec2 lines[] = {Vec2(0), holeFrom, holeTo, Vec2(1)};
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      if (x == 1 && y == 1) continue;
      const Vec2 from(lines[x].x, lines[y].y), to(lines[x + 1].x, lines[y + 1].y);
      // The lines count down like v, the units up. With a hole from 0.25 on, the first row has v
      // from 0 to 0.25 and fills the heights from 0.75 to 1.
      Add(corner + size * Vec2(from.x, 1 - to.y), corner + size * Vec2(to.x, 1 - from.y), from, to, texture,
          Faded(tint));
    }
}

void Painter::DrawNineParts(const Sprite& sprite, Vec2 lowerLeft, Vec2 size, Color tint) {
  const Insets& border = sprite.Border();
  const Insets& overhang = sprite.Overhang();
  TextureRef texture = sprite.At(size, map.pixelsPerUnit);
  Vec2 min = Snap(lowerLeft - Vec2(overhang.left, overhang.bottom));
  Vec2 max = Snap(lowerLeft + size + Vec2(overhang.right, overhang.top));
  Vec2 nearBorder(border.left + overhang.left, border.bottom + overhang.bottom);
  Vec2 farBorder(border.right + overhang.right, border.top + overhang.top);
  Vec2 pixels(texture->width, texture->height);
  // Borders are in units, the picture in pixels: 10 units at 2 pixels each are 0.2 of a picture
  // 100 pixels wide.
  Vec2 uvNear = nearBorder * map.pixelsPerUnit / pixels;
  Vec2 uvFar = farBorder * map.pixelsPerUnit / pixels;
  // Where there is no room for both borders they share it.
  Vec2 squeeze = glm::min(Vec2(1), (max - min) / (nearBorder + farBorder));
  // Borders of 20 and 30 in a width of 25 are squeezed by 0.5 to 10 and 15, so that they meet and
  // the middle is skipped below. Their parts of the picture stay whole.
  Vec2 lines[] = {min, min + nearBorder * squeeze, max - farBorder * squeeze, max};
  Vec2 uvs[] = {Vec2(0), uvNear, Vec2(1) - uvFar, Vec2(1)};
  for (int y = 0; y < 3; ++y) {
    for (int x = 0; x < 3; ++x) {
      Vec2 from(lines[x].x, lines[y].y);
      Vec2 to(lines[x + 1].x, lines[y + 1].y);
      if (to.x <= from.x || to.y <= from.y) continue;
      Add(from, to, {uvs[x].x, 1 - uvs[y + 1].y}, {uvs[x + 1].x, 1 - uvs[y].y}, texture, tint);
    }
  }
}

void Painter::DrawText(const RichText& text, Vec2 upperLeft, Color color, int letters) {
  size_t first = quads.size();
  // The clip isn't passed on here, so the quads added from first on must get it afterwards.
  text.Draw(quads, map, upperLeft, Faded(color), letters);
  ClipFrom(first);
}

void Painter::DrawTextShadow(const RichText& text, Vec2 upperLeft, Color color, int letters) {
  size_t first = quads.size();
  text.DrawShadow(quads, map, upperLeft, Faded(color), letters);
  ClipFrom(first);
}

void Painter::ClipFrom(size_t first) {
  for (size_t i = first; i < quads.size(); ++i) quads[i].clip = clip;
}

}  // namespace Engine
