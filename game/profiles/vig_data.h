#pragma once

#include <string>

#include "engine/storage/content_file.h"

namespace DiceGame {

class DiceProfile;

// A level of difficulty: what the shark asks for beyond the usual.
class VigData final : public Engine::Record {
 public:
  // The key of the player's choice: never change one that has shipped.
  std::string vigID = Bind(&vigID, "vigID");
  int vigLevel = Bind(&vigLevel, "vigLevel", 0, Engine::AtLeast(0));
  std::string displayName = Bind(&displayName, "displayName", "No Stakes");
  // Where it is empty, the figures below speak.
  std::string description = Bind(&description, "description");
  bool unlockAllForTesting = Bind(&unlockAllForTesting, "unlockAllForTesting");

  // Factors on each debt and on the prices of faces, of moving and of removing them.
  float debtScalingMultiplier = Bind(&debtScalingMultiplier, "debtScalingMultiplier", 1, Engine::AtLeast(0));
  float shopCostMultiplier = Bind(&shopCostMultiplier, "shopCostMultiplier", 1, Engine::AtLeast(0));
  // Added to the rounds of each debt; one is always left.
  int startingRoundsAdjustment = Bind(&startingRoundsAdjustment, "startingRoundsAdjustment");

  // Each level opens with the first win on the one below, for each set of dice by itself.
  bool IsUnlocked(const DiceProfile& profile) const;
  // A line for each of its rules.
  std::string GetDescription() const;
};

// content/vigs.json
class VigPool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const VigPool& Instance();

  // From the lowest up, beginning with level 0.
  std::vector<VigData> levels = Bind(&levels, "levels");

  // What is wrong, one line a fault.
  Engine::ContentFaults Validate() const;
};

}  // namespace DiceGame
