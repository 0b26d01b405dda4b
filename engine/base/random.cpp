/*
 * Turns the 64-bit numbers of one small generator into ranges, rotations and directions. The order
 * and number of draws decide what a seed replays. Numbers queued by NextAre serve whole-number
 * ranges only, and NewGuid has a source of its own.
 */
#include "engine/base/random.h"

#include <fmt/format.h>

#include <random>

namespace Engine {

std::uint64_t Random::Next() {
  // A counter stirred by multiplication: quick, evenly spread, and any seed is a good one.
  std::uint64_t z = (state += 0x9E3779B97F4A7C15ull);
  z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
  z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
  return z ^ (z >> 31);
}

void Random::NextAre(std::vector<int> numbers) { known.assign(numbers.rbegin(), numbers.rend()); }

int Random::Range(int from, int to) {
  // A queued number is taken without a draw, so the state stays where it was.
  if (!known.empty()) {
    const int next = known.back();
    known.pop_back();
    return next;
  }
  if (to <= from) return from;
  std::uint64_t width = static_cast<std::uint64_t>(static_cast<std::int64_t>(to) - from);
  // Scales the upper 32 bits to the width: from 3 to 7, a draw of one half gives 3 + 2 = 5.
  return static_cast<int>(from + static_cast<std::int64_t>((Next() >> 32) * width >> 32));
}

float Random::Range(float from, float to) {
  constexpr float Largest = (1 << 24) - 1;
  // A float holds 24 bits exactly, so the largest draw gives exactly 1.
  return from + (to - from) * (static_cast<float>(Next() >> 40) / Largest);
}

Quat Random::Rotation() {
  float u = Value(), v = Value() * 2 * Pi, w = Value() * 2 * Pi;
  float a = std::sqrt(1 - u), b = std::sqrt(u);
  return {b * std::cos(w), a * std::sin(v), a * std::cos(v), b * std::sin(w)};
}

Vec3 Random::Direction() {
  // Equal steps in height cut equal areas from a sphere, so directions don't crowd at the poles.
  float height = Range(-1.0f, 1.0f), angle = Value() * 2 * Pi, radius = std::sqrt(1 - height * height);
  return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

Random& RulesRandom() {
  static Random random;
  return random;
}

Random& ShowRandom() {
  static Random random(std::random_device{}());
  return random;
}

std::string NewGuid() {
  static std::mt19937_64 source{std::random_device{}()};
  std::uint64_t a = source(), b = source();
  // Version 4, variant 1, as everybody who reads such identifiers expects.
  a = (a & ~0xF000ull) | 0x4000;
  b = (b & ~(3ull << 62)) | (2ull << 62);
  return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", a >> 32, (a >> 16) & 0xFFFF, a & 0xFFFF, b >> 48,
                     b & 0xFFFFFFFFFFFFull);
}

}  // namespace Engine
