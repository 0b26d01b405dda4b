#pragma once

#include <vector>

#include "engine/drawing/material.h"
#include "engine/time/tween.h"

namespace DiceGame {

// The cloth, and the second colour that some of its fibres show.
struct GroundColorPair {
  Engine::Color baseColor;
  Engine::Color iridescentColor1;
  bool operator==(const GroundColorPair&) const = default;
};

// Gives each table a felt of its own, and a dark red one while the collector's debt runs. No colour comes back before
// all others have been seen.
class GroundColorManager final : public Engine::Component {
 public:
  Engine::MaterialRef groundMaterial;
  // Seconds.
  float transitionDelay = 0.5f;
  float transitionDuration = 2;

  // As many as there are tables' colours.
  static size_t PairCount();
  GroundColorPair CurrentColorPair() const;
  // The next table's colours now: for whoever wants to see them all.
  void TestRandomColorTransition() { TransitionTo(DrawColorPair()); }

  void Created() override;

 private:
  void HandleTableChanged(int table, int debt);
  GroundColorPair DrawColorPair();
  void TransitionTo(const GroundColorPair& target);
  void Apply(const GroundColorPair& pair);

  std::vector<int> availableColorIndices;
  int currentColorIndex = -1;
  int lastTable = 0;
  GroundColorPair ofTable, wanted;
  Engine::Tween transition;
};

}  // namespace DiceGame
