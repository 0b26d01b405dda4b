/*
 * Sums the registered voices into the buffer a device hands over, one limiter block at a time. One
 * mutex guards the list and the voices' playing state.
 */
#include "engine/sound/mixer.h"

#include "engine/sound/voice.h"

namespace Engine {

Mixer& Mixer::Current() {
  static Mixer& mixer = *new Mixer;
  return mixer;
}

void Mixer::Add(Voice& voice) {
  const auto lock = Lock();
  voices.push_back(&voice);
}

void Mixer::Remove(Voice& voice) {
  const auto lock = Lock();
  std::erase(voices, &voice);
}

void Mixer::Mix(std::span<float> both) {
  for (auto out = both.begin(); out != both.end();) {
    // Kept for one block only: no frame of the game may notice.
    const auto lock = Lock();
    Limiter::Block block{};
    for (Voice* voice : voices) voice->AddTo(block);
    // Each round moves on by what the limiter returns, so the buffer must hold a whole number of
    // blocks.
    out = std::ranges::copy(limiter.Run(block), out).out;
  }
}

void Mixer::Interrupt() {
  const auto lock = Lock();
  for (Voice* voice : voices) voice->Interrupt();
}

}  // namespace Engine
