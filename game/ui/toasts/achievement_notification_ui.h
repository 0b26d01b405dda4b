#pragma once

#include <deque>

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/profiles/dice_profile.h"
#include "game/services/achievement_data.h"

namespace DiceGame {

// What a toast says.
struct NotificationData {
  std::string icon;
  std::string title;
  std::string description;
  bool isSilent = false;

  static NotificationData FromAchievement(const AchievementData& achievement);
  static NotificationData FromDiceProfile(const DiceProfile& profile);
};

// Good news on a small card that slides in, stays for a moment and slides out, one after another. Outlives every scene,
// so that none is lost on the way to the menu.
class AchievementNotificationUI final : public Engine::Single<AchievementNotificationUI> {
 public:
  // Seconds.
  float slideInDuration = 0.5f;
  float displayDuration = 3;
  float slideOutDuration = 0.5f;
  float pauseBetween = 0.3f;
  // Canvas units.
  float slideDistance = 300;

  void QueueNotification(NotificationData notification);
  // Where a scene has room for it: in its upper left or upper right corner.
  enum class Corner { Left, Right };
  void SetCorner(Corner corner);

  // Builds the card on this component's widget.
  void Created() override;

 private:
  Engine::Routine ShowNotifications();
  void Fill(const NotificationData& notification);
  void SetPlace(float way);

  std::deque<NotificationData> queue;
  Engine::RoutineHandle showing;
  Engine::Image* icon = nullptr;
  Engine::Label* title = nullptr;
  Engine::Label* description = nullptr;
  Engine::Vec2 rest{0};
  // To the outside.
  float direction = 1;
};

// Every scene says where its toasts belong; the first one makes them.
void PlaceToasts(AchievementNotificationUI::Corner corner);

}  // namespace DiceGame
