/*
 * Builds the main menu and switches between it and the screens that it opens. Title, buttons,
 * links, rank and achievements all hang on one panel, so hiding, showing and sliding need to touch
 * only that. A button for a screen plays the click, hides the panel and calls the screen's Show.
 * ShowMenu is the way back: most screens get it as a callback, while the dice selection calls it
 * by itself.
 */
#include "game/ui/menu/main_menu_ui.h"

#include "engine/application/link.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/achievements/achievements_menu_ui.h"
#include "game/ui/achievements/main_menu_achievement_display.h"
#include "game/ui/collection/collections_ui.h"
#include "game/ui/main_button.h"
#include "game/ui/menu/dice_profile_selection_ui.h"
#include "game/ui/menu/menu_links.h"
#include "game/ui/menu/wishlist_popup_ui.h"
#include "game/ui/online/feedback_panel_ui.h"
#include "game/ui/online/leaderboard_panel_ui.h"
#include "game/ui/online/rank_display_ui.h"
#include "game/ui/settings/settings_dialog.h"
#include "game/ui/statistics/stats_panel_ui.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// From the left edge of the canvas to everything in the menu, in canvas units.
constexpr float Margin = 110;

// It breathes until it has been pressed once.
void Invite(Button& button) {
  Tween breath = Breathe(button, 1.1f, 0.8f).InRealTime();
  // The handler holds its own copy of the tween, since the local one is gone by the time of the
  // press.
  button.OnClick.Subscribe(&button, [&button, breath]() mutable {
    breath.Kill();
    // The breath may have stopped at any size, so the button is put back to its own.
    button.GetObject().SetLocalScale(Vec3(1));
  });
}

}  // namespace

void BuildMainMenu(const Widget& canvas) {
  AddWidget(canvas, "Main menu", Place::Fill()).GetObject().Add<MainMenuUI>();
}

void MainMenuUI::Created() {
  // Must be set first: the methods called below add their widgets to it.
  mainMenuPanel = Get<Widget>();
  AddTitle();
  AddButtons();
  AddLinks();
  // Without PlayFab there is no rank here, and AddButtons leaves out the leaderboard.
  if (PlayFabManager::Instance().IsEnabled()) AddRankDisplay(*mainMenuPanel, Place::At({1, 0}, {-72, 72}, {467, 130}));
  AddWidget(*mainMenuPanel, "Closest achievements", Place::At({1, 1}, {-72, -60}, {AchievementItemUI::Size.x, 480}))
      .GetObject()
      .Add<MainMenuAchievementDisplay>();
  mainMenuPanel->GetObject().Add<WishlistPopupUI>();
  // One move for the whole panel, whatever has been added to it.
  Arrive();
}

void MainMenuUI::AddTitle() {
  Image& shark = AddWidget<Image>(*mainMenuPanel, "Shark", Place::At({0, 1}, {Margin + 2, -98}, {148, 164}),
                                  Icon("shark-jaws"), Look::Shark);
  shark.SetPointerTarget(false);
  TextStyle title{.font = Font::Display, .size = 170};
  AddWidget<Label>(*mainMenuPanel, "Title", Place::At({0, 1}, {Margin + 175, -90}, {800, 170}), "Vantelo", title)
      .SetShadow(11);
  AddWidget<Label>(*mainMenuPanel, "Motto", Place::At({0, 1}, {Margin, -262}, {900, 48}),
                   "Roll well. He is waiting for his money.", TextStyle{.size = 32}, Look::QuietText);
}

void MainMenuUI::AddButtons() {
  buttons = &AddWidget(*mainMenuPanel, "Buttons", Place::At({0, 1}, {Margin, -390}, {440, 650}));
  // The column places the buttons in the order in which they are added, so one left out leaves no
  // gap. All seven need 7 * 80 + 6 * 14 = 644 of the 650 units.
  buttons->SetLayout({.kind = Layout::Kind::Column, .spacing = 14, .stretches = true});
  // Not an AddPageButton, because this screen's Show takes no callback: its Close calls ShowMenu
  // itself.
  AddMenuButton("Play", Look::ButtonKind::Brass, "Start a new game run. Choose your dice profile and begin rolling!",
                [this] {
                  Play(&SoundManager::PlayMenuButtonClickSound);
                  HideMainMenu();
                  DiceProfileSelectionUI::Instance().Show();
                });
  AddPageButton<CollectionsUI>("Collection",
                               "View your collection of dice faces. See all the faces you've discovered and their "
                               "effects!");
  AddPageButton<AchievementsMenuUI>("Achievements",
                                    "View your achievements and progress. Track your accomplishments and unlock "
                                    "rewards!");
  AddPageButton<StatsPanelUI>("Statistics", "See your best runs, rolls and faces.");
  if (PlayFabManager::Instance().IsEnabled())
    AddPageButton<LeaderboardPanelUI>("Leaderboard",
                                      "View online leaderboards. See how you rank against other players!");
  AddPageButton<SettingsDialog>("Settings", "Open settings menu. Adjust audio, graphics, and other game options!");
  AddMenuButton("Quit", Look::ButtonKind::Plain, "Quit to desktop. Exit the game and return to your desktop.",
                [] { World::Current().Quit(); });
}

void MainMenuUI::AddMenuButton(const char* text, Look::ButtonKind kind, const char* tooltip,
                               std::function<void()> handler) {
  Button& button = AddButton(*buttons, text, Place{.size = {440, 80}}, kind, text);
  // AddButton has already put a label into the button; it's only moved and restyled here.
  Label& label = *button.GetObject().GetInChildren<Label>();
  label.SetPlace(Place::Fill({.left = 34}));
  label.SetStyle({.font = Font::Display, .size = 36});
  AddTooltip(button, tooltip);
  // Of the buttons added here only Play is brass, so it alone answers to Enter.
  if (kind == Look::ButtonKind::Brass) button.GetObject().Add<MainButton>();
  button.OnClick.Subscribe(this, std::move(handler));
}

// Opened needs a static Instance and a Show that takes a callback. The instance is looked up at
// the press, so the screen needn't exist while the menu is being built.
template <class Opened>
void MainMenuUI::AddPageButton(const char* text, const char* tooltip) {
  AddMenuButton(text, Look::ButtonKind::Plain, tooltip, [this] { Open<Opened>(); });
}

template <class Opened>
void MainMenuUI::Open() {
  Play(&SoundManager::PlayMenuButtonClickSound);
  HideMainMenu();
  // The menu is hidden by now, and the screen must call this when it closes, or nothing brings the
  // menu back.
  Opened::Instance().Show([this] { ShowMenu(); });
}

void MainMenuUI::AddLinks() {
  links = &AddWidget(*mainMenuPanel, "Links", Place::At({1, 0}, {-72, 270}, {600, 84}));
  // A row closes up, too, when feedback isn't configured or a link has no address.
  links->SetLayout({.kind = Layout::Kind::Row, .spacing = 18, .align = {1, 0.5f}});
  if (FeedbackWebhookManager::IsConfigured())
    AddIconButton("Feedback", "talk", "Submit feedback. Share your thoughts, suggestions, or report bugs!",
                  [this] { Open<FeedbackPanelUI>(); });
  const MenuLinks& addresses = MenuLinks::Instance();
  AddLink("Chat", "discussion", "Join our Discord community! Chat with other players and get updates.",
          addresses.chatInviteUrl);
  AddLink("Videos", "film-projector", "Visit our YouTube channel! Watch gameplay, tutorials, and updates.",
          addresses.videoChannelUrl);
  // Null without an address, and then there is nothing to invite to.
  if (Button* wishlist =
          AddLink("Wishlist", "hearts", "Wishlist the game on Steam! Support development and get notified at launch.",
                  addresses.wishlistUrl))
    Invite(*wishlist);
}

Button* MainMenuUI::AddLink(const char* name, const char* icon, const char* tooltip, const std::string& address) {
  // The handler keeps a copy of the address, so the caller's string needn't outlive this call.
  // Unlike Open, it leaves the menu where it is.
  return address.empty() ? nullptr : &AddIconButton(name, icon, tooltip, [address] {
    Play(&SoundManager::PlayMenuButtonClickSound);
    OpenLink(address);
  });
}

Button& MainMenuUI::AddIconButton(const char* name, const char* icon, const char* tooltip,
                                  std::function<void()> handler) {
  Button& button = AddWidget<Button>(*links, name, Place{.size = {84, 84}}, Look::ButtonKind::Plain);
  // The picture lets the pointer through to the button below it.
  AddWidget<Image>(button, "Icon", Place::Fill({20, 20, 16, 24}), Icon(icon), Look::Text).SetPointerTarget(false);
  AddTooltip(button, tooltip);
  button.OnClick.Subscribe(this, std::move(handler));
  return button;
}

// It comes in from the left.
void MainMenuUI::Arrive() {
  // A fixed start and end rather than steps from the present place: ShowMenu calls this again and
  // again, and the panel must come to rest at 0 each time.
  mainMenuPanel->SetAnchoredPosition({-60, 0});
  SlideTo(*mainMenuPanel, Vec2(0), 0.35f).With(Ease::OutBack).After(0.05f).InRealTime();
  mainMenuPanel->SetOpacity(0);
  FadeTo(*mainMenuPanel, 1, 0.2f).After(0.05f).InRealTime();
}

void MainMenuUI::HideMainMenu() { SetShown(*mainMenuPanel, false, 0.1f); }

void MainMenuUI::ShowMenu() {
  // Takes no time, as Arrive does the fading: it sets the opacity to 0 afterwards and lets it rise
  // from there.
  SetShown(*mainMenuPanel, true, 0);
  Arrive();
}

}  // namespace DiceGame
