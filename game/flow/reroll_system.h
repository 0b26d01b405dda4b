#pragma once

#include <vector>

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

class DiceInstanceData;

// Lets the player throw landed dice again, once a roll, for pips.
class RerollSystem final : public Engine::Single<RerollSystem> {
 public:
  // Pips.
  int GetRerollCost() const;
  bool HasRerolledThisRoll() const { return hasRerolledThisRoll; }
  bool IsRerollAvailable() const;

  // False, and no pips taken, when nothing is thrown.
  bool RequestReroll();
  bool RequestSelectiveReroll(const std::vector<DiceInstanceData*>& selectedDice);

  Engine::Event<bool> OnRerollAvailabilityChanged;

  void Created() override;

 private:
  void HandleRollStarted();
  void AnnounceAvailability();

  bool hasRerolledThisRoll = false;
  bool isProcessingReroll = false;
  bool lastKnownAvailability = false;
};

}  // namespace DiceGame
