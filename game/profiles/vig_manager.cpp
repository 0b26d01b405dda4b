/*
 * Keeps a copy of the chosen level, stores its vigID in the preferences and reads it back in
 * Created. Wins are kept per set of dice in the save data as the highest level beaten, and the
 * locks are derived from that number.
 */
#include "game/profiles/vig_manager.h"

#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "game/persistence/save_system.h"
#include "game/profiles/dice_profile_manager.h"

namespace DiceGame {

using Engine::Preferences;

namespace {
constexpr const char* SelectedKey = "SelectedVig";
}

void VigManager::Created() {
  const std::string saved = Preferences::Current().GetText(SelectedKey);
  // Whether it is open depends on the dice, which the menu knows before it starts a run.
  for (const VigData& level : VigPool::Instance().levels)
    if (level.vigID == saved) currentVig = level;
  if (!saved.empty() && currentVig.vigID != saved)
    Engine::Log::Info("[VigManager] Saved Vig '{}' not found! Using default.", saved);
}

std::vector<VigData> VigManager::GetOpenLevels(const DiceProfile& profile) const {
  std::vector<VigData> levels = VigPool::Instance().levels;
  std::erase_if(levels, [&profile](const VigData& level) { return !level.IsUnlocked(profile); });
  std::ranges::stable_sort(levels, {}, &VigData::vigLevel);
  return levels;
}

// A refusal changes neither the current level nor the preferences. On success the choice is saved
// before listeners hear of it.
bool VigManager::SelectVig(const VigData& vig, const DiceProfile& profile) {
  if (!vig.IsUnlocked(profile)) {
    Engine::Log::Warning("[VigManager] Vig '{}' is locked for {}!", vig.displayName, profile.displayName);
    return false;
  }
  currentVig = vig;
  Preferences::Current().SetText(SelectedKey, vig.vigID);
  Preferences::Current().Save();
  OnVigSelected.Raise(currentVig);
  return true;
}

void VigManager::ValidateCurrentVigForProfile(const DiceProfile& profile) {
  if (!profile.IsUnlocked() || !currentVig.IsUnlocked(profile)) ResetToDefault(profile);
}

// With -1 for dice without stats, even level 0 counts as not beaten.
int VigManager::GetHighestVigCompleted(const DiceProfile& profile) const {
  const DiceProfileStats* stats = SaveSystem::Instance().GetGameStats().FindDiceProfileStats(profile.profileID);
  return stats ? static_cast<int>(stats->highestVigCompleted) : -1;
}

// Beating level 2 when the highest is 1 stores 2, which opens level 3. Winning again on level 2 or
// lower returns early, without a save or an event.
void VigManager::MarkVigAsBeaten(const DiceProfile& profile) {
  if (HasBeatenVigLevel(currentVig.vigLevel, profile)) return;
  SaveSystem::Instance().UpdateGameStat([level = currentVig.vigLevel, id = profile.profileID](GameStatsSaveData& data) {
    data.UpdateProfile(id, [level](DiceProfileStats& stats) {
      stats.highestVigCompleted = std::max<Count>(stats.highestVigCompleted, level);
    });
  });
  Engine::Log::Info("[VigManager] Vig {} beaten with '{}'! Next Vig level unlocked for this dice.", currentVig.vigLevel,
                    profile.displayName);
  OnVigBeaten.Raise(currentVig.vigLevel);
}

}  // namespace DiceGame
