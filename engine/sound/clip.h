#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A sound by name. Its samples are made when first needed, which costs a few milliseconds, or earlier by the speaker.
class Clip {
 public:
  // The sound of assets/sounds/NAME.json, the same object each time; nothing where there is no such file.
  static const Clip* Find(std::string_view name);
  // The names of all sounds that ship.
  static std::vector<std::string> Names();

  const std::string& Name() const { return name; }
  // Versions of the sound, left and right by turns. Any thread may ask. Empty when the recipe is broken.
  const std::vector<std::vector<int16_t>>& Takes() const;

  explicit Clip(std::string name) : name(std::move(name)) {}

 private:
  std::string name;
  mutable std::once_flag once;
  mutable std::vector<std::vector<int16_t>> takes;
};

}  // namespace Engine
