#include "game/ui/placement/net_dice.h"

#include "engine/time/motion.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_roll_system.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/scoring/show/dice_counting_system.h"
#include "game/selection/dice_face_highlighter.h"
#include "game/ui/table/view_shift.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The middle of a die that lies on the table.
constexpr float Height = 0.5f;

// This side up, and its picture upright for the player.
Quat Showing(int sideIndex) { return glm::inverse(LookAlong(PICTURE_TOPS[sideIndex], STANDARD_SIDES[sideIndex])); }

}  // namespace

void NetDice::LineUp(const std::vector<Vec2>& points) {
  auto* view = World::Current().Find<ViewShift>();
  if (!view) return;
  view->StepBack(true);
  auto& dice = DiceRollSystem::Instance();
  if (!std::exchange(areLinedUp, true)) RememberPoses();
  std::vector<Vec3> targets;
  for (Vec2 point : points) targets.push_back(view->ComingScreenRay(point).AtHeight(Height));
  places.clear();
  const auto all = dice.GetAllDiceData();
  for (size_t i = 0; i < all.size(); ++i) places[all[i]] = targets.at(i);
  dice.ArrangeDiceForShop(targets);
}

// A new one that hasn't come to rest yet comes back to lie on the table.
NetDice::Pose NetDice::RestingPose(const Object& die) {
  const auto& dice = *die.Get<DiceController>();
  if (!dice.IsRolling() && !dice.IsMovedByAnimation() && dice.IsStill()) return {die.Position(), die.Rotation()};
  return {DiceLandingZoneManager::Instance().FindFreePosition(dice),
          DiceResultReader::LaidFlat(die.Rotation(), DiceResultReader::BestSideIndex(die))};
}

// One that is still on its way back from the last time goes on to the same place.
void NetDice::RememberPoses() {
  for (const DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData()) {
    const Object& object = die->GetObject();
    if (posesBefore.contains(die) && object.Get<DiceController>()->IsMovedByAnimation()) continue;
    posesBefore[die] = RestingPose(object);
  }
}

void NetDice::Return() {
  if (!std::exchange(areLinedUp, false)) return;
  if (auto* view = World::Current().Find<ViewShift>()) view->StepBack(false);
  const bool isRunOver = TurnState::Instance().GetCurrentState() == GameState::RunCompleted;
  for (const DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData())
    if (const auto pose = posesBefore.find(die); pose != posesBefore.end())
      isRunOver ? TakeAway(*die, pose->second) : MoveTo(*die, pose->second);
}

// The last screen has no dice on its ground. Should the run go on, they lie there again.
void NetDice::TakeAway(const DiceInstanceData& die, const Pose& pose) {
  die.GetObject().SetActive(false);
  die.GetObject().SetPose(pose.position, pose.rotation);
}

void NetDice::Show(const DiceSide& side, bool isLocked) {
  if (side == shown) return;
  const DiceSide before = std::exchange(shown, side);
  CancelCall(turning);
  if (auto* highlighter = World::Current().Find<DiceFaceHighlighter>()) highlighter->Hover(side, isLocked);
  if (before && before.dice != side.dice) Turn(*before.dice, NoRotation);
  if (!side) return;
  turning = CallLaterInRealTime(this, diceRotationHoverDelay, [this, side] {
    if (side) Turn(*side.dice, Showing(side.sideIndex));
  });
}

void NetDice::TakeFace(DiceInstanceData& die) {
  DiceCountingSystem::Instance().Hop(die, 1);
  if (auto* particles = ParticleEffectManager::Find())
    particles->PlayBurst("sparks", die.GetObject().Position() + Height * Up);
}

// It may still be on its way to its place.
void NetDice::Turn(const DiceInstanceData& die, Quat rotation) {
  const auto place = places.find(&die);
  if (place != places.end()) MoveTo(die, {place->second, rotation});
}

void NetDice::MoveTo(const DiceInstanceData& die, const Pose& pose) {
  Object& object = die.GetObject();
  Sequence way(&object);
  way.Append(Engine::MoveTo(object, pose.position, diceRotationDuration).With(Ease::OutCubic))
      .Join(RotateTo(object, pose.rotation, diceRotationDuration).With(Ease::OutCubic));
  object.Get<DiceController>()->MoveByAnimation(way);
}

}  // namespace DiceGame
