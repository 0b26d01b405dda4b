/*
 * Gives each page its ground, title, close button and way in and out. A derived page calls
 * BuildPage once and fills the content it gets; Show then calls its Refresh at each opening. The
 * button and Escape both end in Hide, which runs the callback that Show was given.
 */
#include "game/ui/pages/page.h"

#include "engine/sprites/surface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units that the content rises by when it arrives.
constexpr float Rise = 40;

// The felt in the dark, as if the lamp had been turned down. So soft a picture is drawn small and stretched.
SpriteRef DarkFelt() {
  // Drawn at the first call and then shared by all pages. At 240 x 135 it is an eighth of the
  // canvas in each direction.
  static const SpriteRef room = std::make_shared<Sprite>(DrawTexture(240, 135, [](cairo_t* cairo) {
    cairo_pattern_t* light = cairo_pattern_create_radial(132, 61, 0, 132, 61, 149);
    cairo_pattern_add_color_stop_rgb(light, 0, 0.086, 0.184, 0.125);
    cairo_pattern_add_color_stop_rgb(light, 1, 0.024, 0.055, 0.039);
    cairo_set_source(cairo, light);
    cairo_paint(cairo);
    // Cairo counts references, so the pattern is given back here once the painting is done.
    cairo_pattern_destroy(light);
  }));
  return room;
}

}  // namespace

Widget& Page::BuildPage(const char* title, Ground ground) {
  const bool isRoom = ground == Ground::Room;
  panel = &AddWidget<Image>(*Get<Widget>(), "Page", Place::Fill(), isRoom ? DarkFelt() : nullptr,
                            isRoom ? Color() : Look::Veil);
  panel->SetOrder(ScreenOrder::Page);
  panel->SetHidesOthers(true);
  content = &AddWidget(*panel, "Content", Place::At({0.5f, 0.5f}, {0, 0}, Canvas::Units));
  AddHeader(title);
  closeAction.performed.Subscribe(this, &Page::Hide);
  SetShown(*panel, false, 0);
  return *content;
}

void Page::AddHeader(const char* title) {
  closeButton = &AddArrowButton(*content, "Close", Place::At({0, 1}, {Margin, -72}, {72, 76}), "‹", 64);
  closeButton->OnClick.Subscribe(this, &Page::Hide);
  // Starts 30 units beside the close button: 102 minus its width of 72.
  AddWidget<Label>(*content, "Title", Place::At({0, 1}, {Margin + 102, -58}, {900, 104}), title,
                   TextStyle{.font = Font::Display, .size = 88})
      .SetShadow(7);
}

void Page::Show(std::function<void()> back) {
  // A second call while the page is open does nothing, and its callback is dropped.
  if (std::exchange(isShowing, true)) return;
  goBack = std::move(back);
  closeAction.Enable();
  SetShown(*panel, true, fadeInDuration);
  Refresh();
  // Ends a slide left over from an earlier opening, which would otherwise pull at the same
  // position.
  KillTweens(content);
  content->SetAnchoredPosition({0, -Rise});
  SlideTo(*content, Vec2(0), fadeInDuration).With(Ease::OutBack).InRealTime();
}

void Page::PlayCloseSound() const { Play(&SoundManager::PlayMenuNavigationSound); }

void Page::Hide() {
  // MayClose is asked first, so a refusal leaves isShowing as it was and the page stays open.
  if (!MayClose() || !std::exchange(isShowing, false)) return;
  PlayCloseSound();
  closeAction.Disable();
  SetShown(*panel, false, fadeOutDuration);
  if (goBack) goBack();
}

}  // namespace DiceGame
