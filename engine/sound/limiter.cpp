#include "engine/sound/limiter.h"

#include "engine/base/math.h"

namespace Engine {

Limiter::Block Limiter::Run(const Block& block) {
  // A share a block, which makes a third of a second from half to full: a quicker return would be heard as trembling.
  constexpr float Return = 0.005f;
  float peak = 1;
  for (const float sample : block) peak = std::max(peak, std::abs(sample));
  const float next = std::min({limit, 1 / peak, loudness + Return});
  Block quiet;
  for (size_t i = 0; i < block.size(); ++i)
    quiet[i] = waiting[i] * Lerp(loudness, next, static_cast<float>(i) / static_cast<float>(block.size()));
  waiting = block;
  limit = 1 / peak;
  loudness = next;
  return quiet;
}

}  // namespace Engine
