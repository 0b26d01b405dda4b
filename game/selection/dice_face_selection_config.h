#pragma once

#include "engine/base/math.h"
#include "engine/time/ease.h"

namespace DiceGame {

// How choosing faces feels. Times in seconds; changes take effect at once.
struct DiceFaceSelectionConfig {
  // A rim of light in the player's colour closes around a chosen side. It begins so many times as wide, and is fainter
  // around a blank side.
  Engine::Color selectionTintColor{0.24f, 1, 0.5f};
  float selectionRimScale = 1.35f;
  float blankRimStrength = 0.8f;
  float selectionHighlightDuration = 0.1f;
  float deselectionDuration = 0.2f;

  // The die jumps towards the player for a moment, to this many times its size.
  bool enableSelectionPop = true;
  float selectionPopScale = 1.15f;
  float selectionPopOutDuration = 0.1f;
  float selectionPopInDuration = 0.15f;

  // How much of its rim the side under the pointer shows before it is chosen; red where it can't be.
  bool enableHoverEffects = true;
  float hoverStrength = 0.4f;
  float hoverDuration = 0.08f;

  // How long the sides that could be chosen are lit when the player is shown where to click.
  float pointingDuration = 1.2f;

  // Seconds within which a second click on the same side still belongs to the first.
  float doubleClickDuration = 0.35f;

  // How far a die trembles when its side can't be chosen, in parts of its width.
  float refusalShake = 0.12f;
  float refusalShakeDuration = 0.3f;
  // Only the limit of turned dice is answered; whatever else can't be chosen stays as it is without a word.
  bool hasQuietRefusals = false;

  // A die tips over onto the side that was chosen: slowly over the edge, then it falls.
  float rotationDuration = 0.35f;
  Engine::Ease rotationEase = Engine::Ease::InQuad;
};

}  // namespace DiceGame
