#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/profiles/dice_profile.h"
#include "game/profiles/vig_data.h"

namespace DiceGame {

// Knows the chosen difficulty.
class VigManager final : public Engine::Single<VigManager> {
 public:
  const VigData& GetCurrentVig() const { return currentVig; }
  // Those that the player may choose with these dice, from the lowest up.
  std::vector<VigData> GetOpenLevels(const DiceProfile& profile) const;
  // Kept for the next start of the program. One that is locked for these dice is refused.
  bool SelectVig(const VigData& vig, const DiceProfile& profile);
  void ResetToDefault(const DiceProfile& profile) { SelectVig(VigPool::Instance().levels.front(), profile); }
  // Back to the lowest one where these dice don't have the present one.
  void ValidateCurrentVigForProfile(const DiceProfile& profile);

  // -1: none yet.
  int GetHighestVigCompleted(const DiceProfile& profile) const;
  bool HasBeatenVigLevel(int level, const DiceProfile& profile) const {
    return GetHighestVigCompleted(profile) >= level;
  }
  // The run was won: the next level opens for its dice.
  void MarkVigAsBeaten(const DiceProfile& profile);

  Engine::Event<const VigData&> OnVigSelected;
  // Higher than these dice had ever won.
  Engine::Event<int> OnVigBeaten;

  void Created() override;

 private:
  VigData currentVig = VigPool::Instance().levels.front();
};

}  // namespace DiceGame
