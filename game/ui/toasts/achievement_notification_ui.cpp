#include "game/ui/toasts/achievement_notification_ui.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/profile_systems.h"
#include "game/services/achievement_manager.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr Vec2 CardSize{480, 124};
constexpr float IconSize = 76;
constexpr float Padding = 22;

}  // namespace

NotificationData NotificationData::FromAchievement(const AchievementData& achievement) {
  return {achievement.icon, achievement.GetTitle(true), achievement.GetDescription(true)};
}

NotificationData NotificationData::FromDiceProfile(const DiceProfile& profile) {
  return {profile.menuIcon, profile.displayName, profile.GetEffectSummary(), true};
}

void PlaceToasts(AchievementNotificationUI::Corner corner) {
  if (!AchievementNotificationUI::Find()) {
    EnsureProfiles();
    Canvas& canvas = AddCanvas("Toasts", ScreenOrder::Toasts);
    canvas.GetObject().Survive();
    AddWidget<Image>(canvas, "Toast", Place{.size = CardSize}, Look::Panel(Look::Coins))
        .GetObject()
        .Add<AchievementNotificationUI>();
  }
  AchievementNotificationUI::Instance().SetCorner(corner);
}

void AchievementNotificationUI::Created() {
  Widget& card = *Get<Widget>();
  // What lies behind it can still be clicked.
  card.SetTakesPointer(false);
  icon = &AddWidget<Image>(card, "Icon", Place::At({0, 0.5f}, {Padding, 0}, Vec2(IconSize)), nullptr, Look::Coins);
  const float left = IconSize + 2 * Padding;
  title = &AddWidget<Label>(card, "Title", Place::Top(16, 42), "", TextStyle{.font = Font::Display, .size = 34});
  title->SetPlace({{0, 1}, {1, 1}, {0.5f, 1}, {(left - Padding) / 2, -14}, {-left - Padding, 42}});
  title->SetShrinks(true);
  description =
      &AddWidget<Label>(card, "Description", Place::Fill({.left = left, .right = Padding, .top = 56, .bottom = 12}), "",
                        TextStyle{.size = 23}, Look::QuietText);
  description->SetWraps(true);
  description->SetVerticalAlign(0);
  SetPlace(0);
  AchievementManager::Instance().OnAchievementUnlocked.Subscribe(this, [this](const AchievementData& achievement) {
    QueueNotification(NotificationData::FromAchievement(achievement));
  });
  DiceProfileManager::Instance().OnProfileUnlocked.Subscribe(this, [this](const DiceProfile& profile) {
    // What was never closed is no news.
    if (profile.isLocked) QueueNotification(NotificationData::FromDiceProfile(profile));
  });
}

void AchievementNotificationUI::SetCorner(Corner corner) {
  // On the left there is room beside the way to the dice, above the cards of the table and of the shop.
  const bool isLeft = corner == Corner::Left;
  direction = isLeft ? -1 : 1;
  rest = isLeft ? Vec2(124, -140) : Vec2(-40, -40);
  const Vec2 anchor(isLeft ? 0 : 1, 1);
  Get<Widget>()->SetPlace(Place::At(anchor, rest, CardSize));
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
    queue.pop_front();
    SetPlace(0);
    SlideTo(card, rest, slideInDuration).With(Ease::OutBack);
    FadeTo(card, 1, slideInDuration * 0.3f);
    co_await Seconds(slideInDuration);
    SetPlace(1);
    co_await Seconds(displayDuration);
    SlideTo(card, rest + Vec2(direction * slideDistance, 0), slideOutDuration).With(Ease::InBack);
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

// From 0, out of sight, to 1.
void AchievementNotificationUI::SetPlace(float way) {
  Widget& card = *Get<Widget>();
  card.SetAnchoredPosition(rest + Vec2((1 - way) * direction * slideDistance, 0));
  card.SetOpacity(way);
}

}  // namespace DiceGame
