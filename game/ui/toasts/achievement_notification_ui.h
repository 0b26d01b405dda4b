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
  // Beyond the usual time: more to read takes longer.
  float extraSeconds = 0;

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

  void QueueNotification(NotificationData notification);
  // To see how one looks where the game stands.
  void TestNotification() { QueueNotification({"", "Test Notification", "This is a test notification!"}); }

  // Builds the card on this component's widget.
  void Created() override;
  void Frame() override;

 private:
  // In canvas units from the point of the screen that is its anchor.
  struct Spot {
    Engine::Vec2 anchor, rest;
    bool isWide = false;
  };
  static std::vector<Spot> Spots();
  Engine::Vec2 SizeAt(const Spot& place) const { return place.isWide ? wideSize : narrowSize; }
  // A card that stands stays there as long as nothing comes below it. False where everything is taken.
  bool FindRoom();
  void MoveTo(const Spot& place);
  Engine::Routine ShowNotifications();
  void Come();
  void Go(float seconds);
  void Fill(const NotificationData& notification);
  void FitTitle(float width);
  Engine::Vec2 WayOut() const;

  std::deque<NotificationData> queue;
  Engine::RoutineHandle showing;
  Engine::Image* icon = nullptr;
  Engine::Label* title = nullptr;
  Engine::Label* description = nullptr;
  Spot spot{};
  Engine::Vec2 narrowSize{0}, wideSize{0};
  // Until the card goes: one that is on its way out doesn't come back in another place.
  bool isTelling = false;
};

// Every scene asks for them; the first one makes them.
void EnsureToasts();

}  // namespace DiceGame
