/*
 * Draws the game's tiles, coins, stamp and bands of light with cairo, from shapes and gradients.
 * Most functions answer a sprite shared under a text key, whose drawing code is given the size to
 * fill. The side shade and the rim are instead drawn at a fixed number of pixels.
 */
#include "game/look/look.h"

#include "engine/drawing/smaller_copies.h"
#include "engine/sprites/icons.h"
#include "engine/sprites/shapes.h"
#include "engine/sprites/surface.h"

namespace DiceGame::Look {

using namespace Engine;

namespace {

// Parts of a face tile's width.
constexpr float TileRadius = 0.17f;
constexpr float TileLowerEdge = 0.032f;
constexpr float FrameInset = 0.118f;
constexpr float FrameWidth = 0.035f;
constexpr float FrameRadius = 0.11f;
constexpr float IconSize = 0.58f;
const Color CoinEdge = Color::FromHex(0xB57A12);

void DrawEmptySlot(cairo_t* cairo, Vec2 size, Color dashes) {
  float radius = TileRadius * size.x;
  FillRounded(cairo, {0, 0, size.x, size.y}, radius, {0, 0, 0, 0.35f});
  float length = size.x * 0.08f;
  double pattern[] = {length, length * 0.55};
  cairo_set_dash(cairo, pattern, 2, 0);
  StrokeRounded(cairo, {0, 0, size.x, size.y}, radius, size.x * 0.035f, dashes);
}

Vec2 CenterOf(const Rect& rect) { return {rect.x + rect.width / 2, rect.y + rect.height / 2}; }

void DrawFaceTile(cairo_t* cairo, Vec2 size, const std::string& icon, Color frame, Color ground) {
  float width = size.x;
  Rect rect{0, 0, width, size.y};
  FillRounded(cairo, rect, TileRadius * width, ground * 0.82f);
  rect.height -= TileLowerEdge * width;
  FillRounded(cairo, rect, TileRadius * width, ground);
  // Measured from the full tile, not from the shortened rect. On a 100 by 100 tile the frame spans
  // 11.8 to 88.2, and the icon, 58 wide, starts at 50 - 29 = 21.
  const Rect frameRect = Rect{0, 0, width, size.y}.Inset(FrameInset * width);
  StrokeRounded(cairo, frameRect, FrameRadius * width, FrameWidth * width, frame);
  if (!icon.empty()) DrawIcon(cairo, icon, CenterOf(frameRect) - Vec2(IconSize * width / 2), IconSize * width, Ink);
}

}  // namespace

SpriteRef EmptySlot(Color dashes) {
  return SharedSprite("slot " + KeyOf(dashes), [dashes] {
    return Sprite([dashes](cairo_t* cairo, Vec2 size) { DrawEmptySlot(cairo, size, dashes); });
  });
}

SpriteRef FaceTile(const std::string& icon, Color frame, Color ground) {
  // Whatever changes the picture must be in the key, or two different tiles would share one
  // sprite.
  return SharedSprite("tile " + icon + " " + KeyOf(frame) + " " + KeyOf(ground), [=] {
    return Sprite([=](cairo_t* cairo, Vec2 size) { DrawFaceTile(cairo, size, icon, frame, ground); });
  });
}

SpriteRef Coin() {
  return SharedSprite("coin", [] {
    return Sprite([](cairo_t* cairo, Vec2 size) {
      const Rect rim{0, 0, size.x, size.y};
      FillRounded(cairo, rim, size.x / 2, CoinEdge);
      // The radius is half of what the inset leaves: 1 - 2 * 0.1 = 0.8 gives 0.4, and below 1 - 2
      // * 0.24 = 0.52 gives 0.26, so both are circles on a square sprite.
      FillRounded(cairo, rim.Inset(0.1f * size.x), 0.4f * size.x, Coins);
      StrokeRounded(cairo, rim.Inset(0.24f * size.x), 0.26f * size.x, 0.06f * size.x, CoinEdge);
    });
  });
}

SpriteRef CoinStack() {
  return SharedSprite("coin stack", [] {
    return Sprite([](cairo_t* cairo, Vec2 size) {
      // Seen from a little above: each coin shows its edge, and the highest its face.
      const float thickness = 0.17f * size.x, face = 0.34f * size.x;
      const auto add = [&](float top, float height, Color color) {
        FillRounded(cairo, {0, top, size.x, height}, face / 2, color);
      };
      // From the lowest coin up, so that each covers part of the one below. At 100 by 100 a face
      // is 34 high and a coin 17 thick: tops at 49, 32 and 15, then -2 ends the loop.
      for (float top = size.y - face - thickness; top >= 0; top -= thickness) {
        // The edge ends a fifth of the thickness above the ink, which leaves a dark line under
        // each coin.
        add(top, face + thickness, Ink);
        add(top, face + 0.8f * thickness, CoinEdge);
        add(top, face, Coins);
      }
    });
  });
}

SpriteRef Stamp() {
  return SharedSprite("stamp", [] {
    const auto draw = [](cairo_t* cairo, Vec2 size) {
      const Rect rect{0, 0, size.x, size.y};
      FillRounded(cairo, rect, 36, {0, 0, 0, 0.6f});
      StrokeRounded(cairo, rect, 36, 14, {});
      StrokeRounded(cairo, rect.Inset(24), 18, 5, {});
    };
    // The insets take in the corners of both outlines: 36 for the outer, 24 + 18 = 42 for the
    // inner.
    return Sprite(draw, Insets::All(44), {});
  });
}

SpriteRef Sheen() {
  return SharedSprite("sheen", [] {
    return Sprite([](cairo_t* cairo, Vec2 size) {
      // Its edges lean by half of its width.
      cairo_pattern_t* light = cairo_pattern_create_linear(0, size.y / 2, size.x, size.y / 2 + size.x / 2);
      for (auto [place, strength] : {std::pair(0.1, 0.0), {0.5, 0.75}, {0.9, 0.0}})
        cairo_pattern_add_color_stop_rgba(light, place, 1, 1, 1, strength);
      cairo_set_source(cairo, light);
      cairo_paint(cairo);
      // The context holds its own reference to its source, so the pattern can be released here.
      cairo_pattern_destroy(light);
    });
  });
}

SpriteRef SideShade() {
  // Without edges, it is drawn small and stretched.
  constexpr int Pixels = 128;
  return SharedSprite("side shade", [] {
    // One row is enough, since the shade changes only from left to right.
    return Sprite(DrawTexture(Pixels, 1, [](cairo_t* cairo) {
      cairo_pattern_t* shade = cairo_pattern_create_linear(0, 0, Pixels, 0);
      cairo_pattern_add_color_stop_rgba(shade, 0, 0.03, 0.04, 0.035, 0.85);
      cairo_pattern_add_color_stop_rgba(shade, 1, 0.03, 0.04, 0.035, 0);
      cairo_set_source(cairo, shade);
      cairo_paint(cairo);
      cairo_pattern_destroy(shade);
    }));
  });
}

TextureRef Rim() {
  // Drawn on the first call and kept for the rest of the program.
  static TextureRef rim;
  if (rim) return rim;
  // Parts of the way over the edge to the next side. Wider or brighter, it drowns the picture and the colour of its
  // rarity, and the next side seems to be chosen too.
  struct Stop {
    double place, strength;
  };
  // Full light runs from 0.08 to 0.36, which is about pixel 41 to 184 of 512, and then fades.
  static constexpr Stop Stops[] = {{0.03, 0}, {0.08, 1}, {0.36, 1}, {0.43, 0.4}, {0.6, 0.12}, {0.8, 0}};
  constexpr int Pixels = 512;
  const auto picture = DrawTexture(Pixels, Pixels, [](cairo_t* cairo) {
    cairo_pattern_t* light = cairo_pattern_create_linear(0, 0, Pixels, 0);
    for (auto [place, strength] : Stops) cairo_pattern_add_color_stop_rgba(light, place, 1, 1, 1, strength);
    cairo_set_source(cairo, light);
    cairo_paint(cairo);
    cairo_pattern_destroy(light);
  });
  AddSmallerCopies(*picture);
  return rim = picture;
}

}  // namespace DiceGame::Look
