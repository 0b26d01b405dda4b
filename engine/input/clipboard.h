#pragma once

#include <functional>
#include <string>

namespace Engine {

class World;

// What was cut or copied. The window shares it with other programs; without one it is the game's own.
struct Clipboard {
  explicit Clipboard(World&) {}
  Clipboard(const Clipboard&) = delete;

  std::string text;
  std::function<std::string()> get = [this] { return text; };
  std::function<void(const std::string&)> set = [this](const std::string& copied) { text = copied; };
};

}  // namespace Engine
