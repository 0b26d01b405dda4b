#pragma once

#include "game/flow/run_opening.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/ui/toasts/achievement_notification_ui.h"

namespace DiceGame {

// Reminds the player, as a run opens, of what his dice do.
class ProfileNotice final : public RunOpening {
 public:
  bool Begin() override {
    const DiceProfile& profile = DiceProfileManager::Instance().GetCurrentProfile();
    AchievementNotificationUI::Instance().QueueNotification(NotificationData::FromDiceProfile(profile));
    return false;
  }
  bool IsOver() const override { return true; }
};

}  // namespace DiceGame
