#pragma once

#include <vector>

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "game/dice/dice_controller.h"

namespace DiceGame {

// Keeps the dice where the player sees them: bends throws towards the middle of the table, and carries dice that came
// to rest outside, leaning or against each other to a free place, with the side up that lay up.
class DiceLandingZoneManager final : public Engine::Single<DiceLandingZoneManager> {
 public:
  // Ends below the debt's bar, and before it gets too near to the player: he would look down on dice there so steeply
  // that he hardly saw their sides.
  Engine::Vec3 landingZoneCenter{0, 0, 0.65f};
  // Along x and z.
  Engine::Vec2 landingZoneSize{10, 7.7f};
  // Margin inside each edge where dice may not lie.
  float edgePadding = 0.5f;
  float groundLevel = 0;
  // From the table to the middle of a resting die.
  float diceHeightOffset = 0.5f;

  // Seconds from the settling to the start of the move, and of the move itself.
  float correctionDelay = 0.05f;
  float repositionDuration = 0.3f;
  Engine::Ease repositionEase = Engine::Ease::OutBack;
  float repositionBounceHeight = 0.5f;

  // Part of the way from a throw's own direction to the middle: at 1 all dice meet there.
  float throwBiasStrength = 0.3f;

  void RegisterDice(DiceController& dice);
  void UnregisterDice(DiceController& dice);

  // The height doesn't matter.
  bool IsPositionInSafeZone(Engine::Vec3 position) const;
  Engine::Vec3 GetNearestSafePosition(Engine::Vec3 position) const;
  Engine::Vec3 BiasThrowDirectionTowardSafeZone(Engine::Vec3 originalDirection, Engine::Vec3 spawnPosition) const;

  // Carries the die to the nearest free place if it lies outside. Each die that settles is looked at by itself.
  void ManuallyCorrectDice(DiceController& dice);
  // Carries every die that doesn't lie well, unless a step aside will do, which it takes as it shows its side.
  // IsCorrecting tells when all are there.
  void CorrectAllDice();
  bool IsCorrecting() const;
  // Flat on the table, inside the zone, and touching no other die.
  bool LiesWell(const DiceController& dice) const;
  // The nearest place where the die would touch no other one, and where none is on its way to.
  Engine::Vec3 FindFreePosition(const DiceController& dice) const;
  // A place nearby where the die lies well, hides less of the others, and they less of it: its own where there is none.
  Engine::Vec3 FindOpenPosition(DiceController& dice) const;

 private:
  struct Place {
    Engine::Ref<DiceController> dice;
    // Where it is being carried.
    std::optional<Engine::Vec3> target;
    Engine::RoutineHandle correction;
  };

  bool LiesFlat(const DiceController& dice) const;
  bool CanStepAside(const DiceController& dice) const;
  void Correct(Place& place);
  Engine::Routine CarryBack(Engine::Ref<DiceController> dice);
  Place* Find(const DiceController* dice);
  bool IsFree(Engine::Vec3 position, const DiceController& dice) const;

  std::vector<Place> places;
};

}  // namespace DiceGame
