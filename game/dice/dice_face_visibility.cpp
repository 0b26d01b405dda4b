#include "game/dice/dice_face_visibility.h"

#include "engine/drawing/view.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

using namespace Engine;

namespace {
// Degrees between the side that looks at the player most and his eyes. More shows more of its neighbour, and makes more
// dice turn.
constexpr float LeastTurn = 20;
// Of a side that looks straight at the player's eyes this is 1, of one that he sees from its edge 0.
constexpr float LeastInSight = 0.3f;
}  // namespace

float DegreesToShowSides(const Object& die) {
  // Where he sits, however the table is shaking: the same throw must always end in the same way.
  Vec3 toEyes = View{}.position - die.Position();
  toEyes = Normalized({toEyes.x, 0, toEyes.z});
  auto towardsEyes = [&](Vec3 side) { return glm::dot(die.DirectionToWorld(side), toEyes); };
  const Vec3 nearest = die.DirectionToWorld(*std::ranges::max_element(STANDARD_SIDES, {}, towardsEyes));
  const float turned = glm::degrees(std::atan2(glm::dot(glm::cross(toEyes, nearest), Up), glm::dot(toEyes, nearest)));
  if (std::abs(turned) >= LeastTurn) return 0;
  return std::copysign(LeastTurn, turned) - turned;
}

bool IsInSight(const Object& die, int sideIndex) {
  const Vec3 side = STANDARD_SIDES[sideIndex];
  const Vec3 toEyes = Normalized(View{}.position - die.PointToWorld(side / 2.0f));
  return glm::dot(die.DirectionToWorld(side), toEyes) > LeastInSight;
}

}  // namespace DiceGame
