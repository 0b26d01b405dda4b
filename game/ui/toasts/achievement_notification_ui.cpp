#include "game/ui/toasts/achievement_notification_ui.h"

#include "engine/sprites/icons.h"
#include "engine/storage/file_news.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/profile_systems.h"
#include "game/run/turn_state.h"
#include "game/services/achievement_manager.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. At the left edge of a run's screens nothing lies below the pips and the button for the dice, down to
// the feed and the shark. Dice come to rest beside it.
constexpr float LeastRoomAbove = 236;
constexpr Vec2 CardSize{260, 124};
constexpr float IconSize = 44;
constexpr float Padding = 18;
constexpr float TitleRoom = 74;
// Three lines that the player may have to act on.
constexpr float FileNewsSeconds = 9;

}  // namespace

NotificationData NotificationData::FromAchievement(const AchievementData& achievement) {
  return {achievement.icon, achievement.GetTitle(true), achievement.GetDescription(true)};
}

NotificationData NotificationData::FromDiceProfile(const DiceProfile& profile) {
  const std::string effects = profile.GetEffectSummary();
  return {profile.menuIcon, profile.displayName,
          effects.empty() ? "Standard dice profile. No special effects." : effects};
}

void EnsureToasts() {
  if (AchievementNotificationUI::Find()) return;
  EnsureProfiles();
  Canvas& canvas = AddCanvas("Toasts", ScreenOrder::Toasts);
  canvas.GetObject().Survive();
  AddWidget<Image>(canvas, "Toast", Place{.size = CardSize}, Look::Panel(Look::Coins))
      .GetObject()
      .Add<AchievementNotificationUI>();
}

void AchievementNotificationUI::Created() {
  Widget& card = *Get<Widget>();
  // What lies behind it can still be clicked.
  card.SetTakesPointer(false);
  icon = &AddWidget<Image>(card, "Icon", Place::At({0, 1}, {Padding, -Padding}, Vec2(IconSize)), nullptr, Look::Coins);
  const float left = IconSize + Padding + 12;
  const Place top{{0, 1}, {1, 1}, {0.5f, 1}, {(left - Padding) / 2, -Padding}, {-left - Padding, IconSize}};
  title = &AddWidget<Label>(card, "Title", top, "", TextStyle{.font = Font::Display, .size = 32});
  title->SetShrinks(true);
  description = &AddWidget<Label>(card, "Description",
                                  Place::Fill({.left = Padding, .right = Padding, .top = TitleRoom, .bottom = 14}), "",
                                  TextStyle{.size = 23}, Look::QuietText);
  description->SetWraps(true);
  description->SetVerticalAlign(0);
  card.SetOpacity(0);
  Frame();
  AchievementManager::Instance().OnAchievementUnlocked.Subscribe(this, [this](const AchievementData& achievement) {
    QueueNotification(NotificationData::FromAchievement(achievement));
  });
  DiceProfileManager::Instance().OnProfileUnlocked.Subscribe(
      this, [this](const DiceProfile& profile) { QueueNotification(NotificationData::FromDiceProfile(profile)); });
}

// In the menu, below the achievements that are closest.
AchievementNotificationUI::Spot AchievementNotificationUI::FindFreeSpot() const {
  return TurnState::Find() ? Spot{{0, 1}, {40, -std::max(LeastRoomAbove, roomAbove + 14)}} : Spot{{1, 0}, {-40, 16}};
}

void AchievementNotificationUI::Frame() {
  for (FileNews& news : TakeFileNews())
    QueueNotification({"save", std::move(news.title), std::move(news.text), true, FileNewsSeconds});
  const Spot free = FindFreeSpot();
  if (std::exchange(spot, free) == free) return;
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  card.SetPlace(Place::At(free.anchor, free.rest, card.Size()));
  card.SetOpacity(0);
  if (isTelling) FadeTo(card, 1, slideInDuration * 0.3f);
}

void AchievementNotificationUI::QueueNotification(NotificationData notification) {
  queue.push_back(std::move(notification));
  if (!showing.IsRunning()) showing = StartRoutine(this, ShowNotifications());
}

// Counts the seconds by itself: a slide that somebody cuts short holds up nothing.
Routine AchievementNotificationUI::ShowNotifications() {
  Widget& card = *Get<Widget>();
  while (!queue.empty()) {
    Fill(queue.front());
    if (!queue.front().isSilent) Play(&SoundManager::PlayAchievementUnlockedSound);
    const float seconds = displayDuration + queue.front().extraSeconds;
    queue.pop_front();
    SetPlace(0);
    isTelling = true;
    SlideTo(card, spot.rest, slideInDuration).With(Ease::OutBack);
    FadeTo(card, 1, slideInDuration * 0.3f);
    co_await Seconds(slideInDuration);
    SetPlace(1);
    co_await Seconds(seconds);
    isTelling = false;
    SlideTo(card, spot.rest + WayOut(), slideOutDuration).With(Ease::InBack);
    FadeTo(card, 0, slideOutDuration * 0.7f).After(slideOutDuration * 0.3f);
    co_await Seconds(slideOutDuration);
    SetPlace(0);
    co_await Seconds(pauseBetween);
  }
}

void AchievementNotificationUI::Fill(const NotificationData& notification) {
  icon->GetObject().SetActive(!notification.icon.empty());
  if (!notification.icon.empty()) icon->SetSprite(Icon(notification.icon));
  title->SetText(notification.title);
  description->SetText(notification.description);
  // The card grows with a longer text.
  const float missing = description->PreferredSize(description->Size().x).y - description->Size().y;
  Widget& card = *Get<Widget>();
  card.SetSize({CardSize.x, std::max(CardSize.y, card.Size().y + missing)});
}

// To the nearer side of the screen.
Vec2 AchievementNotificationUI::WayOut() const { return {spot.anchor.x == 0 ? -slideDistance : slideDistance, 0}; }

// From 0, out of sight, to 1.
void AchievementNotificationUI::SetPlace(float way) {
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  card.SetAnchoredPosition(spot.rest + (1 - way) * WayOut());
  card.SetOpacity(way);
}

}  // namespace DiceGame
