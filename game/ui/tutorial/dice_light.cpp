#include "game/ui/tutorial/dice_light.h"

#include <cairo.h>

#include "engine/drawing/camera.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units from the middle of the outermost dice to where the shade begins.
constexpr float Margin = 110;

// Of the light's way outwards, the part that is as bright as its middle.
constexpr double Bright = 0.7;

// So soft a picture needs no more, and as sharp as the screen it would hold up the frame that draws it.
constexpr float PixelsPerUnit = 0.125f;

void DrawShade(cairo_t* cairo, Vec2 middle, Vec2 radius) {
  cairo_translate(cairo, middle.x, middle.y);
  cairo_scale(cairo, radius.x, radius.y);
  cairo_pattern_t* shade = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
  cairo_pattern_add_color_stop_rgba(shade, Bright, 1, 1, 1, 0);
  cairo_pattern_add_color_stop_rgba(shade, 1, 1, 1, 1, 1);
  cairo_set_source(cairo, shade);
  cairo_paint(cairo);
  cairo_pattern_destroy(shade);
}

}  // namespace

SpriteRef MakeShadeAroundDice(const Widget& veil) {
  const auto* camera = World::Current().Find<Camera>();
  const std::vector<DiceInstanceData*> dice = FaceApplicationSystem::Instance().GetAllDice();
  if (!camera || dice.empty()) return nullptr;
  Vec2 least(std::numeric_limits<float>::max()), most = -least;
  for (const DiceInstanceData* die : dice) {
    const Vec2 place = veil.FromScreen(Vec2(camera->WorldToScreen(die->GetObject().Position())));
    least = glm::min(least, place - Margin);
    most = glm::max(most, place + Margin);
  }
  // An ellipse around a rectangle is wider by the root of 2; sprites are drawn from the top down.
  const Vec2 radius = (most - least) / static_cast<float>(std::sqrt(2) * Bright);
  Vec2 middle = (least + most) / 2.0f - veil.LowerLeft();
  middle.y = veil.Size().y - middle.y;
  const Sprite shade([middle, radius](cairo_t* cairo, Vec2) { DrawShade(cairo, middle, radius); });
  return std::make_shared<Sprite>(shade.At(veil.Size(), PixelsPerUnit));
}

}  // namespace DiceGame
