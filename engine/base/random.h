#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/math.h"

namespace Engine {

// A seeded source of chance. The same seed gives the same draws on every machine.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : state(seed) {}
  void Seed(std::uint64_t seed) { *this = Random(seed); }
  // Goes on from here with the same draws.
  std::uint64_t AsSeed() const { return state; }
  // The next whole numbers, whatever range they are asked for: for whoever plays a known game again.
  void NextAre(std::vector<int> numbers);

  std::uint64_t Next();
  // The upper end is excluded. An empty range gives its lower end.
  int Range(int from, int to);
  // Both ends are included.
  float Range(float from, float to);
  float Value() { return Range(0.0f, 1.0f); }
  Quat Rotation();
  Vec3 Direction();
  template <class List>
  void Shuffle(List& list) {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; --i) std::swap(list[i], list[Range(0, i + 1)]);
  }

 private:
  std::uint64_t state;
  // The next one stands last.
  std::vector<int> known;
};

// Everything that changes a run draws here, so that a seed replays it.
Random& RulesRandom();
// Whatever only looks or sounds different each time.
Random& ShowRandom();

// 36 lower-case characters; unique without using up the rules' chance.
std::string NewGuid();

}  // namespace Engine
