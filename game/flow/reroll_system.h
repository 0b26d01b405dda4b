#pragma once

#include <functional>
#include <optional>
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
  // The rule alone, for whoever throws dice in his own way: `throwDice` begins the throw, or answers false. Answers how
  // many pips it took, or nothing where it is refused.
  std::optional<int> Reroll(const std::function<bool()>& throwDice);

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
