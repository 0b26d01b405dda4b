#include "game/ui/toasts/achievement_notification_ui.h"

#include "engine/sprites/icons.h"
#include "engine/storage/file_news.h"
#include "engine/text/markup.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/profile_systems.h"
#include "game/run/player_action.h"
#include "game/run/turn_state.h"
#include "game/services/achievement_manager.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/pages/page.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. At the left edge of a run's screens nothing lies below the pips and the button for the dice, down to
// the shark. Dice come to rest beside it.
constexpr float LeastRoomAbove = 236;
constexpr float WideCard = 460;
// Right of the shark and his words.
constexpr float BesideShark = 558;
constexpr float IconSize = 44;
constexpr float Padding = 18, Spacing = 12;
// Three lines that the player may have to act on.
constexpr float FileNewsSeconds = 9;

bool IsPageOpen() { return std::ranges::any_of(World::Current().FindAll<Page>(), &Page::IsShowing); }

}  // namespace

NotificationData NotificationData::FromAchievement(const AchievementData& achievement) {
  // Without the tick it would read like something that is still to be done.
  return {achievement.icon, achievement.GetTitle(true), Colored("✓ ", Look::Good) + achievement.GetDescription(true)};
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
  AddWidget<Image>(canvas, "Toast", Place{}, Look::Panel(Look::Coins)).GetObject().Add<AchievementNotificationUI>();
}

void AchievementNotificationUI::Created() {
  Widget& card = *Get<Widget>();
  // What lies behind it can still be clicked.
  card.SetTakesPointer(false);
  card.SetLayout(
      {.kind = Layout::Kind::Column, .spacing = 10, .padding = {Padding, Padding, 16, 18}, .stretches = true});
  card.SetFitsContent(false, true);
  Widget& heading = AddWidget(card, "Heading", Place{});
  heading.SetLayout({.kind = Layout::Kind::Row, .spacing = Spacing, .align = {0, 0.5f}});
  icon = &AddWidget<Image>(heading, "Icon", Place{}, nullptr, Look::Coins);
  icon->SetPreferredSize(Vec2(IconSize));
  title = &AddWidget<Label>(heading, "Title", Place{}, "", TextStyle{.font = Font::Display, .size = 28});
  description = &AddWidget<Label>(card, "Description", Place{}, "", TextStyle{.size = 23}, Look::QuietText);
  for (Label* text : {title, description}) text->SetWraps(true);
  card.SetOpacity(0);
  AchievementManager::Instance().OnAchievementUnlocked.Subscribe(this, [this](const AchievementData& achievement) {
    QueueNotification(NotificationData::FromAchievement(achievement));
  });
  // What they do would read as if they did it already in this run.
  DiceProfileManager::Instance().OnProfileUnlocked.Subscribe(this, [this](const DiceProfile& profile) {
    NotificationData news = NotificationData::FromDiceProfile(profile);
    news.description = "New dice! You can choose them for your next run.";
    QueueNotification(std::move(news));
  });
}

AchievementNotificationUI::Spot AchievementNotificationUI::FindFreeSpot() const {
  // In the menu, below the achievements that are closest, or beside the title of a page.
  if (!TurnState::Find())
    return IsPageOpen() ? Spot{{0.5f, 1}, {70, -16}, WideCard, ScreenOrder::PageToasts} : Spot{{1, 0}, {-40, 16}};
  const GameState state = TurnState::Instance().GetCurrentState();
  const bool isPlacing = state == GameState::FacePlacement || FaceLayoutViewer::Instance().IsViewingLayout();
  // Below the cards of the shop, and the dice whose nets fill the screen from edge to edge.
  if (state == GameState::ShopOpen || isPlacing) {
    if (!isCornerTaken || !IsBeingExplained()) return {{0, 0}, {40, 16}, WideCard};
    return isPlacing ? Spot{{1, 0}, {-40, 16}, WideCard} : Spot{{0, 0}, {BesideShark, 16}, WideCard};
  }
  // Below the sum of the roll: what the faces do is told at the left edge.
  if (state == GameState::CalculatingResults) return {{1, 1}, {-40, -580}, WideCard};
  return {{0, 1}, {40, -std::max(LeastRoomAbove, roomAbove + 14)}};
}

void AchievementNotificationUI::Frame() {
  for (FileNews& news : TakeFileNews())
    QueueNotification({"save", std::move(news.title), std::move(news.text), true, FileNewsSeconds});
  if (showing.IsRunning()) FindPlace();
}

void AchievementNotificationUI::FindPlace() {
  const Spot free = FindFreeSpot();
  if (std::exchange(spot, free) == free) return;
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  card.SetPlace(Place::At(free.anchor, free.rest, {free.width, 0}));
  card.SetOrder(free.order);
  title->SetPreferredSize({free.width - IconSize - Spacing - 2 * Padding, 0});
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
    FindPlace();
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
}

// To the nearest edge of the screen, but never across the shark's words.
Vec2 AchievementNotificationUI::WayOut() const {
  if (spot.anchor.x == 0.5f) return {0, slideDistance};
  if (spot.rest.x == BesideShark) return {0, -slideDistance};
  return {spot.anchor.x == 0 ? -slideDistance : slideDistance, 0};
}

// From 0, out of sight, to 1.
void AchievementNotificationUI::SetPlace(float way) {
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  card.SetAnchoredPosition(spot.rest + (1 - way) * WayOut());
  card.SetOpacity(way);
}

}  // namespace DiceGame
