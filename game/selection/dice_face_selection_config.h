#pragma once

#include "engine/base/math.h"
#include "engine/time/ease.h"

namespace DiceGame {

// How choosing faces feels. Times in seconds; changes take effect at once.
struct DiceFaceSelectionConfig {
  // The Enter key hands the roll in.
  bool enableKeyboardSubmit = true;

  // The ground of a chosen side takes this colour, so many times as bright as the lamp would make it.
  Engine::Color selectionTintColor = Engine::Color::FromHex(0xFFC23C);
  float selectionBrightness = 1.4f;
  float selectionHighlightDuration = 0.1f;
  float deselectionDuration = 0.2f;
  // It swells and ebbs by this part of its brightness, once in this time.
  float pulseStrength = 0.15f;
  float pulseDuration = 2.4f;

  // The die jumps towards the player for a moment, to this many times its size.
  bool enableSelectionPop = true;
  float selectionPopScale = 1.15f;
  float selectionPopOutDuration = 0.1f;
  float selectionPopInDuration = 0.15f;

  // The side under the pointer is so much brighter; red where it can't be chosen.
  bool enableHoverEffects = true;
  float hoverBrightness = 1.5f;
  float hoverDuration = 0.08f;

  // How far a die trembles when its side can't be chosen, in parts of its width.
  float refusalShake = 0.12f;
  float refusalShakeDuration = 0.3f;

  // A die tips over onto the side that was chosen: slowly over the edge, then it falls.
  float rotationDuration = 0.35f;
  Engine::Ease rotationEase = Engine::Ease::InQuad;
};

}  // namespace DiceGame
