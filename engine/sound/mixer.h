#pragma once

#include <mutex>
#include <span>
#include <vector>

#include "engine/sound/limiter.h"

namespace Engine {

class Voice;

// Adds up all voices whenever a device asks for more, on a thread of the device's.
class Mixer {
 public:
  // Never destroyed: a device that answers late may still ask while the program ends.
  static Mixer& Current();

  void Add(Voice& voice);
  void Remove(Voice& voice);
  // While this is kept, no voice moves.
  std::unique_lock<std::mutex> Lock() { return std::unique_lock(access); }

  // The next moments, in whole blocks of the limiter.
  void Mix(std::span<float> both);
  // Called before the next moments when nobody has asked for a while: the sounds of that time don't come all at once.
  void Interrupt();

 private:
  std::mutex access;
  std::vector<Voice*> voices;
  Limiter limiter;
};

}  // namespace Engine
