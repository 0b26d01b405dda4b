/*
 * Builds a menu on a canvas: a shade, the title with its motto, and a Play button that loads the
 * game scene directly. BuildMainMenu adds them first and then sends all but the shade through
 * Arrive. No state is kept here; the widgets live on the canvas.
 */
#include "game/ui/menu/main_menu.h"

#include <cairo.h>

#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// From the left edge of the canvas to everything in the menu, in canvas units.
constexpr float Margin = 110;

// Darkens the left side, so that the letters stand out from the lit felt.
SpriteRef SideShade() {
  return std::make_shared<Sprite>([](cairo_t* cairo, Vec2 size) {
    // The gradient spans whatever width is drawn: opacity 0.85 at the left edge, 0.425 in the
    // middle and 0 at the right, so that no border shows.
    cairo_pattern_t* shade = cairo_pattern_create_linear(0, 0, size.x, 0);
    cairo_pattern_add_color_stop_rgba(shade, 0, 0.03, 0.04, 0.035, 0.85);
    cairo_pattern_add_color_stop_rgba(shade, 1, 0.03, 0.04, 0.035, 0);
    cairo_set_source(cairo, shade);
    cairo_paint(cairo);
    // Cairo's context holds a reference of its own. This releases the one from creating the
    // pattern, which would otherwise leak with each drawing.
    cairo_pattern_destroy(shade);
  });
}

void AddTitle(Widget& menu) {
  Image& shark = AddWidget<Image>(menu, "Shark", Place::At({0, 1}, {Margin + 5, -98}, {140, 155}), Icon("shark-jaws"),
                                  Look::Shark);
  shark.SetPointerTarget(false);
  TextStyle title{.font = Font::Display, .size = 150};
  AddWidget<Label>(menu, "Title", Place::At({0, 1}, {Margin + 175, -90}, {800, 170}), "Vantelo", title).SetShadow(11);
  AddWidget<Label>(menu, "Motto", Place::At({0, 1}, {Margin, -262}, {900, 48}),
                   "Roll well. He is waiting for his money.", TextStyle{.size = 32}, Look::QuietText);
}

// The menu comes in from the left.
void Arrive(Widget& widget) {
  constexpr float delay = 0.05f;
  // Read before the widget is moved, as the slide must end here: one that rests at x = 110 starts
  // at 50.
  Vec2 rest = widget.AnchoredPosition();
  widget.SetAnchoredPosition(rest - Vec2(60, 0));
  widget.SetOpacity(0);
  SlideTo(widget, rest, 0.35f).With(Ease::OutBack).After(delay).InRealTime();
  FadeTo(widget, 1, 0.2f).After(delay).InRealTime();
}

}  // namespace

void BuildMainMenu(Canvas& canvas) {
  Image& shade = AddWidget<Image>(canvas, "Shade", Place{{0, 0}, {0, 1}, {0, 0.5f}, {0, 0}, {1100, 0}}, SideShade());
  shade.SetPointerTarget(false);
  AddTitle(canvas);
  Button& play =
      AddButton(canvas, "Play", Place::At({0, 1}, {Margin, -390}, {440, 92}), Look::ButtonKind::Brass, "Play");
  play.OnClick.Subscribe(&play, [] {
    DiceGame::Play(&SoundManager::PlayMenuButtonClickSound);
    SceneLoader::LoadGameScene();
  });
  // Comes last, since it moves only children that exist by now. The shade stays put, so the ground
  // is dark before the letters come.
  for (const Object* child : canvas.GetObject().Children())
    if (auto* widget = child->Get<Widget>(); widget && widget != &shade) Arrive(*widget);
}

}  // namespace DiceGame
