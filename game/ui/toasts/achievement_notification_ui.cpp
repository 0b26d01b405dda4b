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
#include "game/run/turn_state.h"
#include "game/services/achievement_manager.h"
#include "game/ui/in_sight.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float NarrowCard = 260, WideCard = 460;
constexpr float IconSize = 44;
constexpr float Padding = 18, Spacing = 12;
// Less than this part of something else is a hair's breadth.
constexpr float Bearable = 0.02f;
// Seconds.
constexpr float LookInterval = 0.1f;
constexpr float HastyExit = 0.15f;
constexpr double LongestWait = 120;
// Three lines that the player may have to act on.
constexpr float FileNewsSeconds = 9;

double Now() { return World::Current().GameClock().now; }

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
  description = &AddWidget<Label>(card, "Description", Place{}, "", TextStyle{.size = 24}, Look::QuietText);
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

// The best one first.
std::vector<AchievementNotificationUI::Spot> AchievementNotificationUI::Spots() {
  std::vector<Spot> spots;
  // At the left edge of the table, below the pips and the button for the dice: these come to rest beside it.
  for (float fromTop = 236; fromTop < 700; fromTop += 40) spots.push_back({{0, 1}, {40, -fromTop}, false});
  // Below the cards of the shop, or right of the shark who explains them.
  for (const Vec2 rest : {Vec2(40, 16), Vec2(558, 16)}) spots.push_back({{0, 0}, rest, true});
  for (const bool isWide : {true, false}) spots.push_back({{1, 0}, {-40, 16}, isWide});
  // Above what stands in the corners of a high window.
  for (const Vec2 corner : {Vec2(0, 0), Vec2(1, 0)}) spots.push_back({corner, {40 - 80 * corner.x, 240}, true});
  // Beside the title of a page, and on both sides of a face that is being placed.
  spots.push_back({{0.5f, 1}, {70, -16}, true});
  for (const Vec2 corner : {Vec2(0, 1), Vec2(1, 1)}) spots.push_back({corner, {270 - 540 * corner.x, -16}, false});
  // Below the sum of a roll.
  spots.push_back({{1, 1}, {-40, -580}, true});
  // While faces are counted, the left edge tells what they do.
  if (TurnState::Find() && TurnState::Instance().GetCurrentState() == GameState::CalculatingResults)
    std::ranges::reverse(spots);
  return spots;
}

void AchievementNotificationUI::Frame() {
  for (FileNews& news : TakeFileNews())
    QueueNotification({"save", std::move(news.title), std::move(news.text), true, FileNewsSeconds});
}

bool AchievementNotificationUI::FindRoom() {
  // Pages of the menu are no pause: there it goes on telling, above them.
  Get<Widget>()->SetOrder(TurnState::Find() ? ScreenOrder::Toasts : ScreenOrder::PageToasts);
  const Widget& canvas = *Get<Widget>()->ParentWidget();
  const std::vector<Neighbour> others = InSight(&GetObject());
  // All free places are equally good.
  const auto hides = [&](const Spot& place) {
    const Vec2 size = SizeAt(place);
    const Vec2 corner = canvas.LowerLeft() + place.anchor * (canvas.Size() - size) + place.rest;
    return std::max(Bearable, Hidden({canvas.ToScreen(corner), canvas.ToScreen(corner + size)}, others));
  };
  if (isTelling && hides(spot) == Bearable) return true;
  const std::vector<Spot> spots = Spots();
  const Spot& best = *std::ranges::min_element(spots, {}, hides);
  const bool isFree = hides(best) == Bearable;
  if (isFree || !isTelling) MoveTo(best);
  return isFree;
}

void AchievementNotificationUI::MoveTo(const Spot& place) {
  spot = place;
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  const float width = SizeAt(spot).x;
  card.SetPlace(Place::At(spot.anchor, spot.rest, {width, 0}));
  FitTitle(width);
  card.SetOpacity(0);
  if (isTelling) FadeTo(card, 1, slideInDuration * 0.3f);
}

void AchievementNotificationUI::QueueNotification(NotificationData notification) {
  queue.push_back(std::move(notification));
  if (!showing.IsRunning()) showing = StartRoutine(this, ShowNotifications());
}

// Good news wait until there is room for them, and go on waiting when it is taken meanwhile, but not for ever. Counts
// the seconds by itself: a slide that somebody cuts short holds up nothing.
Routine AchievementNotificationUI::ShowNotifications() {
  while (!queue.empty()) {
    // A page that comes at the same time arrives first: only then is it known where there is room, and no slow frame
    // leaves the card halfway.
    co_await Seconds(LookInterval);
    Fill(queue.front());
    const double patience = Now() + LongestWait;
    const float seconds = slideInDuration + displayDuration + queue.front().extraSeconds;
    for (double end = 0; end == 0 || Now() < end;) {
      while (!FindRoom() && Now() < patience) co_await Seconds(LookInterval);
      if (end == 0 && !queue.front().isSilent) Play(&SoundManager::PlayAchievementUnlockedSound);
      Come();
      end = Now() + seconds;
      while (Now() < end && (FindRoom() || Now() >= patience)) co_await NextFrame();
      const float way = Now() < end ? HastyExit : slideOutDuration;
      Go(way);
      co_await Seconds(way);
    }
    queue.pop_front();
    co_await Seconds(pauseBetween);
  }
}

void AchievementNotificationUI::Come() {
  Widget& card = *Get<Widget>();
  KillTweens(&card);
  card.SetAnchoredPosition(spot.rest + WayOut());
  card.SetOpacity(0);
  isTelling = true;
  SlideTo(card, spot.rest, slideInDuration).With(Ease::OutBack);
  FadeTo(card, 1, slideInDuration * 0.3f);
}

void AchievementNotificationUI::Go(float seconds) {
  Widget& card = *Get<Widget>();
  isTelling = false;
  SlideTo(card, spot.rest + WayOut(), seconds).With(Ease::InBack);
  FadeTo(card, 0, seconds * 0.7f).After(seconds * 0.3f);
}

void AchievementNotificationUI::Fill(const NotificationData& notification) {
  icon->GetObject().SetActive(!notification.icon.empty());
  if (!notification.icon.empty()) icon->SetSprite(Icon(notification.icon));
  title->SetText(notification.title);
  description->SetText(notification.description);
  const auto measure = [this](float usual) {
    // What can't break, such as the path in a command, may need more.
    const float width = std::max(usual, description->PreferredSize(usual - 2 * Padding).x + 2 * Padding);
    FitTitle(width);
    return Vec2(width, Get<Widget>()->PreferredSize(width).y);
  };
  narrowSize = measure(NarrowCard);
  wideSize = measure(WideCard);
}

void AchievementNotificationUI::FitTitle(float width) {
  const float iconRoom = icon->GetObject().IsSwitchedOn() ? IconSize + Spacing : 0;
  title->SetPreferredSize({width - iconRoom - 2 * Padding, 0});
}

// Past the nearest edge of the screen.
Vec2 AchievementNotificationUI::WayOut() const {
  const Vec2 way = glm::abs(spot.rest) + SizeAt(spot);
  if (std::abs(spot.rest.x) > 40) return {0, spot.anchor.y == 0 ? -way.y : way.y};
  return {spot.anchor.x == 0 ? -way.x : way.x, 0};
}

}  // namespace DiceGame
