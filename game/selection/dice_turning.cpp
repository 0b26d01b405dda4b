#include "game/selection/dice_turning.h"

#include "engine/time/motion.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_result_reader.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Speed of the fall at its end, in units a second, for the sound of it.
constexpr float FallSpeed = 5;

// From the middle of a die, 1 wide, to its lowest point.
float HeightAbove(Quat rotation) {
  Vec3 up = glm::inverse(rotation) * Up;
  return (std::abs(up.x) + std::abs(up.y) + std::abs(up.z)) / 2;
}

void Thud(DiceController& die) {
  if (auto* sounds = SoundManager::Find()) sounds->PlayDiceGroundImpactSound(FallSpeed);
  if (auto* animation = die.Get<DiceAnimationController>())
    animation->PlayScale({{{1.05f, 0.9f, 1.05f}, 0.05f, Ease::OutQuad}, {Vec3(1), 0.12f, Ease::OutBack}});
}

}  // namespace

void TipOver(DiceController& die, int sideIndex, const DiceFaceSelectionConfig& config,
             std::function<void()> whenOver) {
  Object& object = die.GetObject();
  const Vec3 place = object.Position();
  const Quat from = object.Rotation();
  const Quat to = DiceResultReader::LaidFlat(from, sideIndex);
  auto tip = [&object, place, from, to](float way) {
    Quat rotation = way == 1 ? to : glm::slerp(from, to, way);
    object.SetPose(place + Up * (HeightAbove(rotation) - HeightAbove(from)), rotation);
  };
  die.MoveByAnimation(Travel(&object, config.rotationDuration, {}, tip).With(config.rotationEase),
                      [tipped = Ref(&die), whenOver = std::move(whenOver)] {
                        if (tipped && tipped->IsActive()) Thud(*tipped);
                        whenOver();
                      });
}

void HoldStill(DiceController& die, const DiceFaceSelectionConfig& config) {
  die.MoveByAnimation(Travel(&die.GetObject(), config.rotationDuration, {}, [](float) {}));
}

void Tremble(DiceController& die, const DiceFaceSelectionConfig& config) {
  auto* animation = die.Get<DiceAnimationController>();
  if (!animation) return;
  Object& picture = animation->Picture();
  // In the middle of an earlier one it would take the wrong place for its rest.
  CompleteTweens(&picture);
  ShakePosition(picture, config.refusalShakeDuration,
                {.strength = {config.refusalShake, 0, config.refusalShake}, .vibrato = 25, .randomness = 20});
}

}  // namespace DiceGame
