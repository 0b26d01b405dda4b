#pragma once

#include <sys/types.h>

#include <filesystem>
#include <functional>
#include <string>

#include "engine/base/math.h"

namespace Engine {

// A display that nobody sees, 1280 x 720, and the hand and eyes in front of it.
class HiddenScreen {
 public:
  static constexpr int Width = 1280, Height = 720;

  HiddenScreen();
  ~HiddenScreen();
  HiddenScreen(const HiddenScreen&) = delete;

  // Starts a program on this display; it is ended with the screen.
  void Start(const std::string& program);
  bool IsRunning() const;

  // Points count from the upper left corner, as in a screenshot.
  void Click(Vec2 point) const;
  void Press(const std::string& key) const;

  Color At(Vec2 point) const;
  // How many pixels of a rectangle the function accepts.
  int Count(Vec2 from, Vec2 to, const std::function<bool(Color)>& accepts) const;
  // Looks again and again; false when it didn't come true in these seconds.
  bool WaitFor(const std::function<bool()>& isTrue, double seconds) const;

 private:
  std::string Pixels() const;

  std::filesystem::path folder;
  pid_t display = 0;
  pid_t program = 0;
};

}  // namespace Engine
