/*
 * Paints a dark red room with a cone of light falling from the ceiling, as one shared picture.
 * Walls, light and dark corners are laid over each other in this order, so that the corners dim
 * the light as well.
 */
#include "game/ui/deals/dark_room.h"

#include "engine/sprites/surface.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color Upper = Color::FromHex(0x2B0D0A);
const Color Lower = Color::FromHex(0x0D0504);
const Color Light = Color::FromHex(0xA03A28);

void AddStop(cairo_pattern_t* pattern, double at, Color color, double alpha) {
  cairo_pattern_add_color_stop_rgba(pattern, at, color.r, color.g, color.b, alpha);
}

// Takes over the pattern and destroys it; cairo holds its own reference for as long as it is the
// source. Filling also uses up the path, so each caller lays a new rectangle first.
void FillWith(cairo_t* cairo, cairo_pattern_t* pattern) {
  cairo_set_source(cairo, pattern);
  cairo_fill(cairo);
  cairo_pattern_destroy(pattern);
}

void DrawWalls(cairo_t* cairo, Vec2 size) {
  cairo_rectangle(cairo, 0, 0, size.x, size.y);
  cairo_pattern_t* walls = cairo_pattern_create_linear(0, 0, 0, size.y);
  AddStop(walls, 0, Upper, 1);
  AddStop(walls, 1, Lower, 1);
  FillWith(cairo, walls);
}

// Takes away the light beyond one side of the cone, which runs from the ceiling to the floor.
void SoftenSide(cairo_t* cairo, Vec2 ceiling, Vec2 floor, float softness) {
  const Vec2 along = glm::normalize(floor - ceiling);
  // Points into the cone from either side. The left one runs from (192, 0) to (67, 270), so this
  // is about (17, 8), to the right and down.
  const Vec2 inwards = softness * (floor.x < ceiling.x ? Vec2(along.y, -along.x) : Vec2(-along.y, along.x));
  const Vec2 outer = ceiling - inwards / 2.0f;
  const Vec2 inner = ceiling + inwards / 2.0f;
  cairo_pattern_t* side = cairo_pattern_create_linear(outer.x, outer.y, inner.x, inner.y);
  AddStop(side, 0, Light, 0);
  AddStop(side, 1, Light, 1);
  // Keeps what is drawn in proportion to the pattern's alpha; its colour doesn't matter. Beyond
  // both ends the gradient goes on unchanged, so the paint clears everything outside.
  cairo_set_operator(cairo, CAIRO_OPERATOR_DEST_IN);
  cairo_set_source(cairo, side);
  cairo_paint(cairo);
  cairo_pattern_destroy(side);
}

// A cone with soft edges, fainter towards the floor.
void DrawLight(cairo_t* cairo, Vec2 size) {
  // The light gets a layer of its own, or softening its sides would wipe out the walls too.
  // Popping the group also brings back the usual operator.
  cairo_push_group(cairo);
  cairo_rectangle(cairo, 0, 0, size.x, size.y);
  cairo_pattern_t* light = cairo_pattern_create_linear(0, 0, 0, size.y);
  AddStop(light, 0, Light, 0.62);
  AddStop(light, 1, Light, 0.06);
  FillWith(cairo, light);
  const float softness = 0.04f * size.x;
  SoftenSide(cairo, {0.40f * size.x, 0}, {0.14f * size.x, size.y}, softness);
  SoftenSide(cairo, {0.60f * size.x, 0}, {0.86f * size.x, size.y}, softness);
  cairo_pop_group_to_source(cairo);
  cairo_paint(cairo);
}

void DrawCorners(cairo_t* cairo, Vec2 size) {
  cairo_rectangle(cairo, 0, 0, size.x, size.y);
  const Vec2 middle = size / 2.0f;
  cairo_pattern_t* corners =
      cairo_pattern_create_radial(middle.x, middle.y, 0.3 * size.x, middle.x, middle.y, 0.62 * size.x);
  AddStop(corners, 0, {0, 0, 0, 1}, 0);
  AddStop(corners, 1, {0, 0, 0, 1}, 0.75);
  FillWith(cairo, corners);
}

}  // namespace

SpriteRef DarkRoom() {
  // So soft a picture is drawn small and stretched.
  static const SpriteRef room = std::make_shared<Sprite>(DrawTexture(480, 270, [](cairo_t* cairo) {
    const Vec2 size(480, 270);
    DrawWalls(cairo, size);
    DrawLight(cairo, size);
    DrawCorners(cairo, size);
  }));
  return room;
}

}  // namespace DiceGame
