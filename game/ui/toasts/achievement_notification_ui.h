#pragma once

#include <deque>

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/profiles/dice_profile.h"
#include "game/services/achievement_data.h"
#include "game/ui/screen_orders.h"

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
  // Canvas units.
  float slideDistance = 300;

  void QueueNotification(NotificationData notification);
  // So much of the screen's left edge is taken, in canvas units from the top: toasts come below that.
  void SetRoomAbove(float height) { roomAbove = height; }
  // While the shark explains a screen: whether he stands in its lower left corner.
  void SetIsCornerTaken(bool isTaken) { isCornerTaken = isTaken; }
  // To see how one looks where the game stands.
  void TestNotification() { QueueNotification({"", "Test Notification", "This is a test notification!"}); }

  // Builds the card on this component's widget.
  void Created() override;
  void Frame() override;

 private:
  // Where the card stands in canvas units from the point that is its anchor, how wide it is there, and what it covers.
  struct Spot {
    Engine::Vec2 anchor, rest;
    float width = 260;
    int order = ScreenOrder::Toasts;
    bool operator==(const Spot&) const = default;
  };
  Spot FindFreeSpot() const;
  // Moves at once where the screen changes.
  void FindPlace();
  Engine::Routine ShowNotifications();
  void Fill(const NotificationData& notification);
  Engine::Vec2 WayOut() const;
  void SetPlace(float way);

  std::deque<NotificationData> queue;
  Engine::RoutineHandle showing;
  Engine::Image* icon = nullptr;
  Engine::Label* title = nullptr;
  Engine::Label* description = nullptr;
  Spot spot{};
  float roomAbove = 0;
  bool isCornerTaken = false;
  // Until the card goes: one that is on its way out doesn't come back in another place.
  bool isTelling = false;
};

// Every scene asks for them; the first one makes them.
void EnsureToasts();

}  // namespace DiceGame
