#pragma once

#include <vector>

#include "engine/objects/object.h"

namespace DiceGame {

// Where the player sits while he reads his dice. Higher shows more of the upper sides, lower more of the others.
inline constexpr Engine::Vec3 PlayersEyes{0, 11.5f, -10.2f};

// How well the player sees the sides of a die from where he sits. Scores go from 0, not at all, to 1.
struct DiceFaceVisibilityChecker {
  // A side that looks at him less than this, or of which he sees less, doesn't count as visible.
  static constexpr float minAngleVisibility = 0.3f;
  static constexpr float minVisiblePercentage = 0.4f;

  // How straight the side looks at him.
  static float GetAngleVisibilityScore(const Engine::Object& die, int sideIndex);
  // The part of the side that no other die hides.
  static float GetOcclusionVisibilityScore(const Engine::Object& die, int sideIndex);

  static bool IsFaceVisible(const Engine::Object& die, int sideIndex);
  // Both scores in one; 0 for a side that looks at him too little.
  static float GetFaceVisibilityScore(const Engine::Object& die, int sideIndex);
  static std::vector<int> GetVisibleFaces(const Engine::Object& die);
  // -1 for a die that is hidden.
  static int GetMostVisibleFace(const Engine::Object& die);
};

// How a die that lies flat there must turn about the vertical so that the player sees two of its sides well besides the
// upper one. A die that does already stays as it is.
Engine::Quat ShowingSides(Engine::Vec3 position, Engine::Quat rotation);

// How much a die lying at `other` hides of the sides of one at `place`, whichever way both are turned: from 0 to 1.
float HiddenShare(Engine::Vec3 place, Engine::Vec3 other);

}  // namespace DiceGame
