/*
 * Opens a window with an OpenGL 3.3 core context through SDL and converts between the window's
 * units and the pixels drawn in it. The constructor either gets both window and context or undoes
 * what it began and throws WindowError, so the other methods rely on having them. Units and pixels
 * can differ on dense displays, so a point that crosses between them is scaled by the ratio of the
 * two sizes and has its y turned over.
 */
#include "engine/drawing/window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include "engine/base/log.h"
#include "engine/base/quiet_errors.h"

namespace Engine {

namespace {

constexpr Uint32 Flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;

SDL_Window* Open(const std::string& title, int width, int height) {
  // SDL chooses the window's pixel format by these attributes, so they have to be set before the
  // window is made.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  // Not every desktop makes a window smaller that its display can't hold.
  if (SDL_Rect room; SDL_GetDisplayUsableBounds(0, &room) == 0) {
    width = std::min(width, room.w);
    height = std::min(height, room.h);
  }
  return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, Flags);
}

// Without a display SDL may still offer to draw where nobody sees it. Only who asks for that gets it.
bool IsInvisible() {
  // SDL names no driver before its video part runs, so FindDisplay asks this only after a
  // successful start.
  const std::string driver = SDL_GetCurrentVideoDriver();
  return (driver == "offscreen" || driver == "dummy") && !std::getenv("SDL_VIDEODRIVER");
}

bool FindDisplay() {
  const QuietErrors quiet;
  return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && !IsInvisible();
}

// What an old driver calls itself, found by asking it for whatever it can do.
std::string DriverFound(SDL_Window* window) {
  // The attributes still demand 3.3 core, which has just failed; without them the driver may give
  // whatever context it has.
  SDL_GL_ResetAttributes();
  SDL_GLContext context = SDL_GL_CreateContext(window);
  if (!context) return "none";
  std::string found = fmt::format("OpenGL {}", reinterpret_cast<const char*>(glGetString(GL_VERSION)));
  SDL_GL_DeleteContext(context);
  return found;
}

}  // namespace

Window::Window(const std::string& title, int width, int height) {
  SDL_SetMainReady();
  if (!FindDisplay()) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw WindowError("The game needs a display to open its window on, and there is none.");
  }
  window = Open(title, width, height);
  // Without a window the context stays null, so the one test below covers both failures.
  if (window) context = SDL_GL_CreateContext(window);
  if (!context) {
    // Taken before the clean-up, because later SDL calls may replace the error message.
    std::string found = window ? DriverFound(window) : SDL_GetError();
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw WindowError(fmt::format("The game needs a graphics driver with OpenGL 3.3 or later; found: {}.", found));
  }
  SDL_GL_SetSwapInterval(1);
}

Window::~Window() {
  SDL_GL_DeleteContext(context);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::NextEvent(SDL_Event& event) { return SDL_PollEvent(&event) != 0; }

void Window::WaitForEvent(double seconds) const {
  // Rounded up: 0.0004 seconds become 1 millisecond, where 0 would return at once and keep the
  // caller spinning. With null for the event, what arrives stays in the queue for NextEvent.
  if (seconds > 0) SDL_WaitEventTimeout(nullptr, static_cast<int>(std::ceil(seconds * 1000)));
}

void Window::TakeText(std::optional<Vec2> caret) const {
  // Text input is switched only when the wish differs from SDL's state, so this can be called
  // every frame.
  if (caret.has_value() != (SDL_IsTextInputActive() == SDL_TRUE)) caret ? SDL_StartTextInput() : SDL_StopTextInput();
  if (!caret) return;
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  // In a window 720 units and 1440 pixels high, a caret at y = 1340 lies (1440 - 1340) * 720 /
  // 1440 = 50 units below the top.
  Vec2 place = Vec2(caret->x, Size().y - caret->y) * Vec2(width, height) / Size();
  const SDL_Rect area{static_cast<int>(place.x), static_cast<int>(place.y), 1, 1};
  SDL_SetTextInputRect(&area);
}

void Window::ShowPointer(bool isShown) const { SDL_ShowCursor(isShown ? SDL_ENABLE : SDL_DISABLE); }

void Window::Show() { SDL_GL_SwapWindow(window); }

// Where no window manager helps, the system would only believe that the window has grown: it is moved by hand too.
void Window::SetFullscreen(bool isWanted) {
  // A repeated wish must end here: a second call with true would save the frame of the filled
  // display as the one to return to.
  if (std::exchange(isFullscreen, isWanted) == isWanted) return;
  if (isWanted) {
    windowed = Frame();
    SDL_Rect display;
    if (SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &display) == 0)
      MoveTo({display.x, display.y, display.w, display.h});
  }
  if (SDL_SetWindowFullscreen(window, isWanted ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) != 0)
    Log::Warning("[Window] The display mode can't be changed: {}", SDL_GetError());
  // Comes after fullscreen has been left, so that the old frame is given to an ordinary window.
  if (!isWanted) MoveTo(windowed);
}

std::array<int, 4> Window::Frame() const {
  std::array<int, 4> frame{};
  SDL_GetWindowPosition(window, &frame[0], &frame[1]);
  SDL_GetWindowSize(window, &frame[2], &frame[3]);
  return frame;
}

void Window::MoveTo(const std::array<int, 4>& frame) {
  SDL_SetWindowPosition(window, frame[0], frame[1]);
  SDL_SetWindowSize(window, frame[2], frame[3]);
}

Vec2 Window::Size() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  return {width, height};
}

Vec2 Window::ToPixels(Vec2 eventPoint) const {
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  return Vec2(eventPoint.x, static_cast<float>(height) - eventPoint.y) * Size() / Vec2(width, height);
}

}  // namespace Engine
