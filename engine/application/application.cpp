#include "engine/application/application.h"

#include <SDL.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <random>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/memory.h"
#include "engine/base/quiet_errors.h"
#include "engine/base/random.h"
#include "engine/base/threads.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/stage.h"
#include "engine/drawing/window.h"
#include "engine/input/clipboard.h"
#include "engine/input/gamepad_reader.h"
#include "engine/input/input.h"
#include "engine/input/window_feed.h"
#include "engine/objects/world.h"
#include "engine/sound/speaker.h"
#include "engine/sprites/icons.h"
#include "engine/storage/paths.h"
#include "engine/storage/preferences.h"
#include "engine/text/fonts.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/simple_controller_cursor.h"
#include "engine/widgets/text_field.h"

namespace Engine {

namespace {

// Seconds. Where nothing new was drawn, only the game's time goes on.
constexpr double ShortestStillFrame = 1.0 / 60;

bool IsFullscreenKey(const SDL_Event& event) {
  return event.type == SDL_KEYDOWN && !event.key.repeat && event.key.keysym.sym == SDLK_RETURN &&
         (event.key.keysym.mod & KMOD_ALT);
}

class Application {
 public:
  explicit Application(const std::string& title) : window(title), speaker(title) {
    running = &world;
    world.Service<Screen>().hasWindow = true;
    world.On(Phase::Drawing, [this] {
      if (!isMinimized) Draw();
    });
  }

  ~Application() { running = nullptr; }

  // Where the program ends without going back to its start, whoever has something to keep still hears of it.
  static void End() {
    if (!running) return;
    running->Quit();
    Preferences::Current().SaveAndWait();
  }

  void Run() {
    FitScreen();
    ShareClipboard();
    WarmUp();
    for (auto last = Now(); !world.IsQuitting();) {
      WaitForTurn();
      // Input ends the rest at once.
      if (!hasDrawn) window.WaitForEvent(last + ShortestStillFrame - Now());
      double now = Now();
      hasDrawn = false;
      TakeEvents();
      FitScreen();
      const TextField* field = TextField::Focused();
      window.TakeText(field ? std::optional(field->CaretOnScreen()) : std::nullopt);
      world.RunFrame(static_cast<float>(now - last));
      last = now;
    }
  }

 private:
  static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }

  // The window answers meanwhile.
  void WarmUp() {
    const double start = Now();
    while (renderer.WarmUp(window.Size())) TakeEvents();
    Log::Info("[ShaderPrewarmSystem] Shader prewarming complete! Took {:.2f}s", Now() - start);
  }

  // Turns are counted on from each other: one that comes late doesn't delay those behind it, and so a display with the
  // same pace misses none of its pictures.
  void WaitForTurn() {
    while (Now() < nextTurn) SDL_Delay(1);
    const int mostFrames = world.Service<Screen>().mostFrames;
    nextTurn = std::max(Now(), nextTurn + (mostFrames > 0 ? 1.0 / mostFrames : 0));
  }

  void TakeEvents() {
    for (SDL_Event event; window.NextEvent(event);) {
      if (IsFullscreenKey(event)) {
        world.Service<Screen>().OnFullscreenKey.Raise();
        continue;
      }
      if (event.type == SDL_QUIT) world.Quit();
      if (event.type == SDL_WINDOWEVENT) Tell(event.window.event);
      if (auto feed = ToFeed(event, window); feed && cursor.Admits(*feed)) Input::Current().Add(*feed);
    }
    gamepad.Read(world.Service<Gamepad>());
    window.ShowPointer(!cursor.IsUsingGamepad());
  }

  void Tell(int windowEvent) {
    // The display may have lost what it showed.
    isStale = true;
    switch (windowEvent) {
      case SDL_WINDOWEVENT_FOCUS_GAINED: return world.OnFocusChanged.Raise(true);
      case SDL_WINDOWEVENT_FOCUS_LOST: return world.OnFocusChanged.Raise(false);
      case SDL_WINDOWEVENT_MINIMIZED: return SetMinimized(true);
      case SDL_WINDOWEVENT_RESTORED: return SetMinimized(false);
      case SDL_WINDOWEVENT_SIZE_CHANGED: return cursor.LoseMouse();
      case SDL_WINDOWEVENT_LEAVE:
        if (!cursor.IsUsingGamepad()) Pointer::Current().Leave();
        return;
    }
  }

  // Windows that were maximised are also told to be restored.
  void SetMinimized(bool minimized) {
    if (std::exchange(isMinimized, minimized) != minimized) world.OnPauseChanged.Raise(minimized);
  }

  void ShareClipboard() {
    auto& clipboard = world.Service<Clipboard>();
    clipboard.set = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    clipboard.get = [] {
      std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
      return std::string(text ? text.get() : "");
    };
  }

  void FitScreen() {
    window.SetFullscreen(world.Service<Screen>().isFullscreen);
    world.Service<Screen>().size = window.Size();
    Interface::Current().SetScreenSize(window.Size());
  }

  void Draw() {
    Picture picture = world.Service<Stage>().TakePicture();
    picture.quads = Interface::Current().Quads();
    if (!std::exchange(isStale, false) && renderer.HasDrawn(picture, window.Size())) return;
    renderer.Draw(picture, window.Size());
    window.Show();
    hasDrawn = true;
  }

  Window window;
  Renderer renderer;
  GamepadReader gamepad;
  Speaker speaker;
  World world;
  SimpleControllerCursor& cursor = world.Create("Gamepad").Add<SimpleControllerCursor>();
  static inline World* running = nullptr;
  bool isMinimized = false;
  bool isStale = true;
  // When the next frame may begin.
  double nextTurn = 0;
  // In this frame.
  bool hasDrawn = false;
};

// A closed terminal ends the game as a closed window does; with a lost display, the system itself ends the program.
void EndInOrder() {
  std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  std::atexit(Application::End);
}

// Without one, the display's driver hangs, and the first text waits for ever.
void AwaitThread() {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
  while (!FindsThread([] { std::thread([] {}).join(); })) {
    if (std::chrono::steady_clock::now() > end)
      throw std::runtime_error(
          "The computer is too busy to start the game.\nPlease close other programs and try again.");
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
}

// Who starts the game from an icon sees no console.
void TellFailure(const std::string& title, const char* failure) {
  std::fprintf(stderr, "%s\n", failure);
  const QuietErrors quiet;
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), failure, nullptr);
}

}  // namespace

int RunApplication(const std::string& title, const std::function<void()>& begin) {
  try {
    ReturnLargePiecesAtOnce();
    RequireData();
    AwaitThread();
    Preferences::Current() = Preferences(UserFolder() / "preferences.json");
    // Another run each time the game starts.
    RulesRandom().Seed(std::random_device{}());
    PrepareWindowFeeds();
    EndInOrder();
    {
      Application application(title);
      // Loads fonts and icons: what is missing there is told now, not in the middle of a game.
      TextContext();
      HasIcon("");
      begin();
      application.Run();
    }
    // Last, because what ends with the world may still change one.
    Preferences::Current().SaveAndWait();
    return 0;
  } catch (const std::exception& failure) {
    TellFailure(title, failure.what());
    return 1;
  }
}

}  // namespace Engine
