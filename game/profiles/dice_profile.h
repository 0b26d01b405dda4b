#pragma once

#include "engine/storage/content_file.h"
#include "game/look/die_look.h"
#include "game/profiles/die_effect.h"

namespace DiceGame {

// A set of dice that the player can choose before a run: its looks, its rules, and what opens it.
class DiceProfile final : public Engine::Record {
 public:
  // The key of the player's choice and of his records: never change one that has shipped.
  std::string profileID = Bind(&profileID, "profileID");
  std::string displayName = Bind(&displayName, "displayName", "Standard Dice");
  std::string description = Bind(&description, "description", "The standard dice. No special effects.");
  // The name of an icon.
  std::string menuIcon = Bind(&menuIcon, "menuIcon", "rolling-dices");
  // The die, the line around its empty sides, and the felt that it is shown on.
  Engine::Color dieColor = Bind(&dieColor, "dieColor", Look::Ivory);
  Engine::Color frameColor = Bind(&frameColor, "frameColor", Look::Coins);
  Engine::Color feltColor = Bind(&feltColor, "feltColor", Engine::Color::FromHex(0x2E6F4E));
  // Shared by all copies, since nobody changes them.
  std::vector<std::shared_ptr<DieEffect>> dieEffects = Bind(&dieEffects, "dieEffects");

  // Closed until both conditions are met; each may be left out.
  bool isLocked = Bind(&isLocked, "isLocked");
  std::string unlockAchievement = Bind(&unlockAchievement, "unlockAchievement");
  int unlockTableRequired = Bind(&unlockTableRequired, "unlockTableRequired", 0, Engine::AtLeast(0));

  bool IsUnlocked() const;
  DieLook GetLook() const { return {dieColor, frameColor}; }
  // What its effects do, in one text.
  std::string GetEffectSummary() const;
};

// content/profiles.json
class DiceProfilePool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const DiceProfilePool& Instance();

  // In the order of the menu. The first one must be open to everybody.
  std::vector<DiceProfile> profiles = Bind(&profiles, "profiles");

  // What is wrong, one line a fault.
  Engine::ContentFaults Validate() const;
};

}  // namespace DiceGame
