#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/profiles/dice_profile.h"

namespace DiceGame {

// Knows which dice the player has chosen, and tells when others open.
class DiceProfileManager final : public Engine::Single<DiceProfileManager> {
 public:
  // In the order of the menu.
  const std::vector<DiceProfile>& GetAllProfiles() const { return DiceProfilePool::Instance().profiles; }
  std::vector<DiceProfile> GetUnlockedProfiles() const;
  const DiceProfile& GetCurrentProfile() const { return currentProfile; }
  // Kept for the next start of the program. A locked one is refused.
  bool SelectProfile(const DiceProfile& profile);
  void ResetToDefault() { SelectProfile(GetAllProfiles().front()); }
  Engine::Event<const DiceProfile&> OnProfileSelected;

  void CheckForNewlyUnlockedProfiles();
  // Once for each, in the player's whole life.
  Engine::Event<const DiceProfile&> OnProfileUnlocked;

  void Created() override;

 private:
  void LoadSelectedProfile();

  DiceProfile currentProfile = GetAllProfiles().front();
};

}  // namespace DiceGame
