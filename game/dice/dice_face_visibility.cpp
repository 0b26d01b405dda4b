/*
 * Rates how well the player sees a die's sides from PlayersEyes, and judges how dice should lie to
 * show more. The scores weigh how directly a side faces him against rays cast at the dice layer,
 * so they depend on where the other dice are now. ShowingSides and HiddenShare need only poses,
 * which no die has to have taken yet.
 */
#include "game/dice/dice_face_visibility.h"

#include "engine/physics/physics.h"
#include "game/dice/dice_controller.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The middle of a side and four places around it, a little above its surface.
std::vector<Vec3> PlacesOn(const Object& die, int sideIndex) {
  const Vec3 side = STANDARD_SIDES[sideIndex];
  const Vec3 middle = 0.52f * side;
  std::vector<Vec3> places{die.PointToWorld(middle)};
  // Only sides at right angles give 0, which leaves out the side itself and the one opposite.
  for (Vec3 neighbour : STANDARD_SIDES)
    if (glm::dot(neighbour, side) == 0) places.push_back(die.PointToWorld(middle + 0.35f * neighbour));
  return places;
}

// The ray runs 0.1 past the place to reach the surface beneath it. Hitting this die isn't enough:
// with a side turned away, the ray meets another side first, too far from the place.
bool IsSeen(const Object& die, Vec3 place) {
  const Vec3 way = place - PlayersEyes;
  const auto hit = CastRay({PlayersEyes, Normalized(way)}, glm::length(way) + 0.1f, 1u << DiceLayer);
  return hit && &hit->object == &die && glm::distance(hit->point, place) < 0.15f;
}

}  // namespace

// The cosine of the angle between the side and the way to the eyes: 0.5 at 60 degrees, 0 from 90
// on.
float DiceFaceVisibilityChecker::GetAngleVisibilityScore(const Object& die, int sideIndex) {
  return std::max(0.0f,
                  glm::dot(die.DirectionToWorld(STANDARD_SIDES[sideIndex]), Normalized(PlayersEyes - die.Position())));
}

float DiceFaceVisibilityChecker::GetOcclusionVisibilityScore(const Object& die, int sideIndex) {
  const std::vector<Vec3> places = PlacesOn(die, sideIndex);
  const auto seen = std::ranges::count_if(places, [&](Vec3 place) { return IsSeen(die, place); });
  // Five places give steps of 0.2, so minVisiblePercentage asks for two of them.
  return static_cast<float>(seen) / static_cast<float>(places.size());
}

bool DiceFaceVisibilityChecker::IsFaceVisible(const Object& die, int sideIndex) {
  return GetAngleVisibilityScore(die, sideIndex) >= minAngleVisibility &&
         GetOcclusionVisibilityScore(die, sideIndex) >= minVisiblePercentage;
}

float DiceFaceVisibilityChecker::GetFaceVisibilityScore(const Object& die, int sideIndex) {
  const float angle = GetAngleVisibilityScore(die, sideIndex);
  // A side at too flat an angle costs no rays. An angle score of 0.5 with three of five places
  // seen gives 0.2 + 0.36 = 0.56.
  return angle < minAngleVisibility ? 0 : 0.4f * angle + 0.6f * GetOcclusionVisibilityScore(die, sideIndex);
}

std::vector<int> DiceFaceVisibilityChecker::GetVisibleFaces(const Object& die) {
  std::vector<int> sides;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (IsFaceVisible(die, side)) sides.push_back(side);
  return sides;
}

int DiceFaceVisibilityChecker::GetMostVisibleFace(const Object& die) {
  int best = -1;
  float bestScore = 0.1f;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    const float score = GetFaceVisibilityScore(die, side);
    if (score <= bestScore) continue;
    best = side;
    bestScore = score;
  }
  return best;
}

Quat ShowingSides(Vec3 position, Quat rotation) {
  const Vec3 toEyes = PlayersEyes - position;
  const Vec3 ahead = Normalized({toEyes.x, 0, toEyes.z});
  const auto towardsEyes = [&](Vec3 side) { return glm::dot(rotation * side, ahead); };
  // The upper and lower sides of a flat die give 0 here, so an upright one wins, at most 45
  // degrees off.
  const Vec3 nearest = rotation * *std::ranges::max_element(STANDARD_SIDES, {}, towardsEyes);
  const float turned = glm::degrees(std::atan2(glm::dot(glm::cross(ahead, nearest), Up), glm::dot(ahead, nearest)));
  // At 45 degrees both sides look alike.
  constexpr float Least = 39;
  // From 10 degrees the die turns by 29 to 39, from -20 by -19 to -39: the shorter way to a good
  // view.
  return std::abs(turned) >= Least ? rotation : AngleAxis(std::copysign(Least, turned) - turned, Up) * rotation;
}

float HiddenShare(Vec3 place, Vec3 other) {
  const Vec3 toEyes = PlayersEyes - place;
  const Vec3 ahead = Normalized({toEyes.x, 0, toEyes.z});
  const Vec3 between = other - place;
  const float inFront = glm::dot(between, ahead);
  const float beside = glm::length(Vec3(between.x, 0, between.z) - inFront * ahead);
  // Both stand corner first. What he sees of the farther one's sides is a wedge, and the nearer one's upper corner
  // hides a wedge of that: so far does it reach, and so wide is it. The lower edge holds no picture.
  const float reach = std::clamp(2.2f - inFront - beside, 0.0f, 0.9f);
  const float width = std::clamp(1.41f - beside, 0.0f, 1.0f);
  // A die 1.2 in front and 0.5 beside has reach 0.5 and width 0.91, so it hides 0.455. One level
  // with this die or behind it hides nothing.
  return inFront <= 0.3f ? 0 : reach * width;
}

}  // namespace DiceGame
