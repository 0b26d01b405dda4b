#pragma once

#include <array>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/base/math.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

// Says in one sentence why there can be no window.
struct WindowError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// The window and its OpenGL; there is one at a time.
class Window {
 public:
  explicit Window(const std::string& title, int width = 1280, int height = 720);
  ~Window();
  Window(const Window&) = delete;

  // The next thing that happened; false when all has been told.
  bool NextEvent(SDL_Event& event);
  // Returns when something happens, at the latest after these seconds.
  void WaitForEvent(double seconds) const;
  // While the player writes: the caret's place on the screen, so that the system's own help appears beside it.
  void TakeText(std::optional<Vec2> caret) const;
  // The system's own pointer, where it is over the window.
  void ShowPointer(bool isShown) const;
  // Shows what was drawn, at the pace of the display.
  void Show();

  // The whole display, or a window as large as it was before.
  void SetFullscreen(bool isWanted);

  // In pixels.
  Vec2 Size() const;
  // From the coordinates of the window's events (down from the upper left corner) to pixels from the lower left one.
  Vec2 ToPixels(Vec2 eventPoint) const;

 private:
  // Left, top, width and height, as the system counts them.
  std::array<int, 4> Frame() const;
  void MoveTo(const std::array<int, 4>& frame);

  SDL_Window* window = nullptr;
  void* context = nullptr;
  bool isFullscreen = false;
  // Where it was before it filled the display.
  std::array<int, 4> windowed{};
};

}  // namespace Engine
