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
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/screen_orders.h"
#include "game/ui/table/table_objective_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr Vec2 CardSize{480, 124};
constexpr float IconSize = 76;
constexpr float Padding = 22;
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
  icon = &AddWidget<Image>(card, "Icon", Place::At({0, 0.5f}, {Padding, 0}, Vec2(IconSize)), nullptr, Look::Coins);
  const float left = IconSize + 2 * Padding;
  const Place top{{0, 1}, {1, 1}, {0.5f, 1}, {(left - Padding) / 2, -14}, {-left - Padding, 42}};
  title = &AddWidget<Label>(card, "Title", top, "", TextStyle{.font = Font::Display, .size = 34});
  title->SetShrinks(true);
  description =
      &AddWidget<Label>(card, "Description", Place::Fill({.left = left, .right = Padding, .top = 56, .bottom = 12}), "",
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

// Nothing that the player may want to read or click lies there.
AchievementNotificationUI::Spot AchievementNotificationUI::FindFreeSpot() {
  const TurnState* turn = TurnState::Find();
  // In the menu, below the achievements that are closest.
  if (!turn) return {{1, 0}, {-40, 16}};
  const GameState state = turn->GetCurrentState();
  const bool areNetsOpen = state == GameState::FacePlacement || FaceLayoutViewer::Instance().IsViewingLayout();
  const auto* goal = World::Current().Find<TableObjectiveUI>();
  // Between the cards of the debts and the table's goal. A tutorial speaks there; meanwhile it is beside the pips.
  if (goal && goal->IsOnTableScreen() && !areNetsOpen)
    return turn->IsInputBlocked() ? Spot{{0, 1}, {290, -40}} : Spot{{0, 0}, {40, 234}};
  // Over the shark's head, or the table's goal.
  if (state == GameState::Dialog || (goal && goal->IsCelebrating())) return {{0, 1}, {124, -156}};
  // Below dice, nets and offers, and beside the feed where there is one.
  const bool isFeedNear = !areNetsOpen && (state == GameState::CalculatingResults || state == GameState::ShopOpen);
  return {{0, 0}, {isFeedNear ? 380.0f : 40.0f, 16}};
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
