/*
 * Listens to the loan shark: each payment triggers a check for newly unlocked dice, and a
 * completed run marks its level as beaten and reports achievements.
 */
#include "game/profiles/win_recorder.h"

#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/vig_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/services/recording.h"

namespace DiceGame {

using namespace Recording;

namespace {

constexpr int HighestVig = 4;

// Whether every set of dice has reached this.
bool HaveAll(const std::function<bool(const DiceProfileStats&)>& hasReached) {
  // Dice without stats count as not having reached it, so one unplayed set is enough to withhold
  // the achievement.
  return std::ranges::all_of(DiceProfileManager::Instance().GetAllProfiles(), [&](const DiceProfile& profile) {
    const DiceProfileStats* stats = Now().FindDiceProfileStats(profile.profileID);
    return stats && hasReached(*stats);
  });
}

}  // namespace

void WinRecorder::Created() {
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  shark.OnPaymentMade.Subscribe(this, [](int) { DiceProfileManager::Instance().CheckForNewlyUnlockedProfiles(); });
  shark.OnRunCompleted.Subscribe(this, &WinRecorder::HandleRunCompleted);
}

void WinRecorder::HandleRunCompleted() {
  VigManager& vigs = VigManager::Instance();
  // Marking comes first, because the last check below reads highestVigCompleted and should count
  // this win.
  vigs.MarkVigAsBeaten(DiceProfileManager::Instance().GetCurrentProfile());
  Achievements().TriggerCustom(fmt::format("complete_vig_{}", vigs.GetCurrentVig().vigLevel));
  if (HaveAll([](const DiceProfileStats& stats) { return stats.gamesWon > 0; }))
    Achievements().TriggerCustom("complete_game_all_dice");
  if (HaveAll([](const DiceProfileStats& stats) { return stats.highestVigCompleted >= HighestVig; }))
    Achievements().TriggerCustom("complete_vig_4_all_dice");
}

}  // namespace DiceGame
