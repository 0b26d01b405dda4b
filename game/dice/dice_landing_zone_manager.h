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
  Engine::Vec3 landingZoneCenter{0, 0, 0};
  // Along x and z, for no dice, and what each die adds. More makes all dice smaller: the player sees the whole zone.
  Engine::Vec2 landingZoneSize{3.3f, 3.3f};
  Engine::Vec2 roomPerDie{0.3f, 0.3f};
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

  void RegisterDice(DiceController& die);
  void UnregisterDice(DiceController& die);

  // The height doesn't matter.
  // Of the space that dice in the zone may fill, whichever way they are turned.
  std::array<Engine::Vec3, 8> CornersOfDice() const;
  bool IsPositionInSafeZone(Engine::Vec3 position) const;
  Engine::Vec3 GetNearestSafePosition(Engine::Vec3 position) const;
  Engine::Vec3 BiasThrowDirectionTowardSafeZone(Engine::Vec3 originalDirection, Engine::Vec3 spawnPosition) const;

  // Carries the die to the nearest free place if it lies outside. Each die that settles is looked at by itself.
  void ManuallyCorrectDice(DiceController& die);
  // The same for one that has come alone, between two rolls, and leans or touches another one.
  void CorrectNewcomer(DiceController& die);
  // Carries every die that doesn't lie well, unless a step aside will do, which it takes as it shows its side.
  // IsCorrecting tells when all are there.
  void CorrectAllDice();
  bool IsCorrecting() const;
  // Flat on the table, inside the zone, and touching no other die.
  bool LiesWell(const DiceController& die) const;
  // Dice that are about to show their sides turn and step aside, so that the player sees as much of all as possible.
  void ArrangeDice();
  // The nearest place where the die would touch no other one, and where none is on its way to.
  Engine::Vec3 FindFreePosition(const DiceController& die) const;

 private:
  // Tips and notices come up in the corner at the player's left hand.
  bool IsUnderNotices(Engine::Vec3 position) const;
  // From the middle of the zone to the farthest places for dice, along x and z.
  Engine::Vec2 Reach() const;

  struct Place {
    Engine::Ref<DiceController> dice;
    // Where it is being carried.
    std::optional<Engine::Vec3> target;
    Engine::RoutineHandle correction;
  };

  bool LiesFlat(const DiceController& die) const;
  bool Touches(const DiceController& die, const Place& other) const;
  bool CanStepAside(const DiceController& die) const;
  void Correct(Place& place);
  Engine::Routine CarryBack(Engine::Ref<DiceController> dice);
  Place* Find(const DiceController* die);
  bool IsFree(Engine::Vec3 position, const DiceController& die) const;

  std::vector<Place> places;
};

}  // namespace DiceGame
