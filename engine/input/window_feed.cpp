#include "engine/input/window_feed.h"

#include <SDL.h>

#include "engine/drawing/window.h"

namespace Engine {
namespace {

std::string ButtonName(int button) {
  switch (button) {
    case SDL_BUTTON_LEFT: return "<Mouse>/leftButton";
    case SDL_BUTTON_RIGHT: return "<Mouse>/rightButton";
    case SDL_BUTTON_MIDDLE: return "<Mouse>/middleButton";
    default: return "<Mouse>/button" + std::to_string(button);
  }
}

Feed::Kind PressOrRelease(bool isDown) { return isDown ? Feed::Kind::Press : Feed::Kind::Release; }

std::optional<Feed> ToTouch(const SDL_TouchFingerEvent& finger, const Window& window) {
  // Fingers are told in shares of the window.
  const Vec2 position = Vec2(finger.x, 1 - finger.y) * window.Size();
  if (finger.type == SDL_FINGERMOTION) return Feed{.position = position};
  return Feed{PressOrRelease(finger.type == SDL_FINGERDOWN), "<Touchscreen>/primaryTouch/tap", position};
}

}  // namespace

// Letters go by what is printed on the key, so that a hint such as "Hold X" is true on every keyboard. Keyboards
// without Latin letters have them in their usual places.
std::string KeyName(const SDL_Keysym& key) {
  const bool isLatinLetter = key.sym >= SDLK_a && key.sym <= SDLK_z;
  const char* name = isLatinLetter ? SDL_GetKeyName(key.sym) : SDL_GetScancodeName(key.scancode);
  std::string compact;
  for (const char* letter = name; *letter; ++letter)
    if (*letter != ' ') compact += *letter;
  // "Left Shift" becomes "leftShift".
  if (!compact.empty()) compact[0] = static_cast<char>(SDL_tolower(compact[0]));
  return compact == "return" ? "enter" : compact;
}

void PrepareWindowFeeds() {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  // The system's own list of signs, for languages that are written by choosing them.
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  // The click that brings the window to the front is already meant for the table.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
}

std::optional<Feed> ToFeed(const SDL_Event& event, const Window& window) {
  switch (event.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return Feed{.kind = event.key.repeat ? Feed::Kind::Repeat : PressOrRelease(event.type == SDL_KEYDOWN),
                  .control = "<Keyboard>/" + KeyName(event.key.keysym)};
    case SDL_TEXTINPUT: return Feed{.kind = Feed::Kind::Text, .text = event.text.text};
    case SDL_TEXTEDITING: return Feed{.kind = Feed::Kind::Draft, .text = event.edit.text};
    case SDL_MOUSEWHEEL:
      return Feed{.kind = Feed::Kind::Wheel,
                  .position = window.ToPixels({event.wheel.mouseX, event.wheel.mouseY}),
                  .notches = event.wheel.preciseY * (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1.0f : 1.0f)};
    case SDL_MOUSEMOTION: return Feed{.position = window.ToPixels({event.motion.x, event.motion.y})};
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return Feed{PressOrRelease(event.type == SDL_MOUSEBUTTONDOWN), ButtonName(event.button.button),
                  window.ToPixels({event.button.x, event.button.y})};
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: return ToTouch(event.tfinger, window);
    default: return {};
  }
}

}  // namespace Engine
