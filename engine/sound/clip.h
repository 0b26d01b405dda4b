#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A sound by name. It is made from its recipe, or read from its recording, once there is a device to play it.
class Clip {
 public:
  // The sound of assets/sounds/NAME.json, or .ogg, the same object each time. Nothing for an empty name; one without a
  // file is an error in the log.
  static const Clip* Find(std::string_view name);
  // The names of all sounds that ship, such as "coin_normal" and "music/table".
  static std::vector<std::string> Names();

  explicit Clip(std::string name) : name(std::move(name)) {}
  const std::string& Name() const { return name; }

  // Left and right by turns.
  using Samples = std::vector<int16_t>;
  // The versions of the sound; none when its file is broken. Takes milliseconds, for music much longer.
  std::vector<Samples> MakeTakes() const;

  // Keeps the versions for Takes, which is empty until then.
  void Prepare() const;
  bool IsReady() const { return isReady; }
  const std::vector<Samples>& Takes() const { return takes; }

 private:
  std::string name;
  mutable std::once_flag preparation;
  mutable std::atomic<bool> isReady = false;
  // Nobody reads them before they are ready, or changes them afterwards.
  mutable std::vector<Samples> takes;
};

}  // namespace Engine
