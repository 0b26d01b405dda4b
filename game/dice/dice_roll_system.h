#pragma once

#include <map>
#include <vector>

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "game/dice/dice_controller.h"
#include "game/faces/dice_roll_result.h"
#include "game/look/die_look.h"

namespace DiceGame {

// The run's dice: makes them, throws them, waits until they lie still, shows them one after another and tells what
// they show. What lies on the table is the result; nothing is drawn beforehand.
class DiceRollSystem final : public Engine::Single<DiceRollSystem> {
 public:
  int numberOfDice = 3;
  // Of every die that is made from now on.
  DieLook look;

  // Throws. The dice start on a ring around the table, so far out (smallest and largest distance).
  float minSpawnDistance = 10;
  float spawnDistance = 15;
  float minSpawnHeight = 1;
  Engine::Vec3 targetCenter{0};
  // Impulses and the range of their random factor. More throws harder, and lets the dice roll longer.
  float baseThrowForce = 34;
  Engine::Vec2 throwForceVariation{0.8f, 1.4f};
  float baseTorqueForce = 18;
  Engine::Vec2 torqueForceVariation{0.6f, 1.5f};
  // Upward part of a throw's direction, and how far it may miss the middle, in quarter turns.
  float arcHeightMultiplier = 0.3f;
  float directionVariation = 0.1f;
  // Seconds between two dice being shown.
  float revealDelay = 0.12f;
  // Seconds in which dice are taken from the table.
  float hideDuration = 0.1f;

  // From the middle of one die to the next where they stand in a row.
  float spawnSpacing = 1.5f;
  // Seconds that dice take to their places when faces are put on them.
  float shopArrangementDuration = 0.35f;

  // New dice without faces, in place of all others.
  void InitializeDice();
  void ClearDice();
  // A new die that comes with the next throw.
  void AddWaitingDice();
  // A new die that rolls onto the table, right before the player. Nobody waits for it: it takes part in the next throw,
  // wherever it is then.
  DiceInstanceData* AddNewDice();
  // In the order of their coming.
  std::vector<DiceInstanceData*> GetAllDiceData() const;

  // Both are refused (false) while a roll is under way, until its results are out.
  bool RollAllDice();
  // The others stay and keep their sides.
  bool RollSelectedDice(const std::vector<DiceInstanceData*>& diceToReroll);
  bool AreAllDiceSettled() const { return !roll.IsRunning(); }

  void HideAllDice();
  void ShowAllDice();
  // Side by side in the middle of the table, each with the side up that lay up.
  void RearrangeDiceOnTable();
  // Each die goes to its place, with side 0 up, and is held still until it is given back to play.
  void ArrangeDiceForShop(const std::vector<Engine::Vec3>& places);
  void RestoreDicePhysicsAfterShop();

  Engine::Event<> OnRollStarted;
  // For each die of the roll, before the results are out: the side that lies up.
  Engine::Event<DiceInstanceData&, int> OnDiceLanded;
  // Once a roll, after the last die was shown; one result a die, not scored yet.
  Engine::Event<RollResults> OnAllDiceSettled;

  void Destroyed() override;

 private:
  DiceController& MakeDice();
  void ThrowDiceTowardCenter(DiceController& die, int index);
  Engine::Vec3 CalculateOffScreenSpawnPosition(int index, float vigour) const;
  Engine::Vec3 CalculateThrowDirection(Engine::Vec3 spawnPosition) const;
  Engine::Vec3 CalculateTorqueDirection() const;
  void RollIn(DiceController& die);
  Engine::Vec3 FindRoom(const DiceController& newcomer) const;
  Engine::Routine Accompany(Engine::Ref<DiceController> newcomer, Engine::Vec3 place);
  static void Lead(const DiceController& newcomer, Engine::Vec3 place);
  void Throw(const std::vector<DiceController*>& thrown);
  Engine::Routine FollowRoll();
  Engine::Routine ShowSides();
  bool IsAnyDice(bool (*is)(DiceController&)) const;
  void BringToRest();
  void AnnounceResults();
  void HandleSettled(DiceController&);

  std::vector<DiceController*> activeDice;
  // Where dice that roll in are expected.
  std::map<const DiceController*, Engine::Vec3> expected;
  Engine::RoutineHandle roll;
};

}  // namespace DiceGame
