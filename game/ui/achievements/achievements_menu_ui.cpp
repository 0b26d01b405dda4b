/*
 * Runs the achievements page, from the chosen filter and order to the filled grid. Created builds
 * the progress bar, the choices and the grid; later each change makes filteredAchievements anew
 * and then tells the grid how many there are. The grid asks back for single items by their index
 * in that list, so the list must be up to date before the grid is. SetFilter and SetSort need the
 * widgets that Created makes.
 */
#include "game/ui/achievements/achievements_menu_ui.h"

#include "engine/widgets/build.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr int Columns = 3;
// Four full rows of three.
constexpr int ItemsPerPage = 12;
// Canvas units.
constexpr float Spacing = 19;

}  // namespace

void AchievementsMenuUI::Created() {
  Widget& content = BuildPage("Achievements", Ground::Room);
  AddProgress(content);
  Widget& board = AddWidget(content, "Board", Place::Top(192, 848, Margin));
  AddChoices(board);
  AddGrid(board);
  AchievementManager::Instance().OnAchievementUnlocked.Subscribe(this, [this](const AchievementData&) {
    // While the page isn't showing, an unlock does no work here.
    if (!IsShowing()) return;
    ApplyFiltersAndSort();
    // Follows the new list, whose length may have changed: under "Show Locked" the achievement
    // just unlocked drops out.
    grid->Refresh(static_cast<int>(filteredAchievements.size()));
    UpdateProgress();
  });
}

void AchievementsMenuUI::AddProgress(const Widget& content) {
  Image& track = AddWidget<Image>(content, "Track", Place::At({1, 1}, {-Margin, -84}, {520, 56}), Look::BarTrack());
  progressBar = &AddWidget<Image>(track, "Bar", Place::Fill(Insets::All(Look::BarInset)), Look::BarFill(), Look::Coins);
  progressText = &AddBarText(track, "", 28);
}

void AchievementsMenuUI::AddChoices(const Widget& board) {
  filterDropdown =
      &AddDropDown(board, "Filter", Place::At({0, 1}, {0, 0}, {340, 70}), {"Show All", "Show Unlocked", "Show Locked"});
  filterDropdown->OnClick.Subscribe(this, [] { Play(&SoundManager::PlayMenuButtonClickSound); });
  filterDropdown->OnChanged.Subscribe(this, [this](int index) {
    Play(&SoundManager::PlayMenuButtonClickSound);
    // The index is cast straight to the enum, so the texts above must stay in the order of
    // AchievementFilter: "Show Locked" is 2, as is Locked.
    SetFilter(static_cast<AchievementFilter>(index));
  });
  Widget& row = AddWidget(board, "Order", Place::At({1, 1}, {0, 0}, {700, 70}));
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 14, .align = {1, 0.5f}});
  for (const char* text : {"By Title", "By Date"}) {
    // Read before the button is added, so the first gets 0, Title, and the second 1, UnlockDate.
    // Another order of the texts would swap what the buttons do.
    const auto order = static_cast<AchievementOrder>(sortButtons.size());
    sortButtons.push_back(&AddButton(row, text, Place{.size = {0, 70}}, Look::ButtonKind::Plain, text, 28));
    sortButtons.back()->OnClick.Subscribe(this, [this, order] {
      Play(&SoundManager::PlayMenuButtonClickSound);
      SetSort(order);
    });
  }
}

void AchievementsMenuUI::AddGrid(const Widget& board) {
  grid = &AddWidget(board, "Achievements", Place::Fill({.top = 88})).GetObject().Add<PagedGrid>();
  const Layout layout{
      .kind = Layout::Kind::Grid, .spacing = Spacing, .columns = Columns, .cell = AchievementItemUI::Size};
  // The first function makes the item for a slot, the second fills a slot with an entry of the
  // list. Items are appended as they are made and found again by slot number, so the two orders
  // must agree.
  grid->Build(
      layout, ItemsPerPage,
      [this](const Widget& parent, int) -> Widget& {
        items.push_back(&AddAchievementItem(parent));
        return *items.back()->Get<Widget>();
      },
      [this](int slot, int item) { items[slot]->Setup(*filteredAchievements[item]); });
}

void AchievementsMenuUI::Refresh() {
  ApplyFiltersAndSort();
  grid->Show(static_cast<int>(filteredAchievements.size()), true);
  UpdateProgress();
}

void AchievementsMenuUI::SetFilter(AchievementFilter filter) {
  currentFilter = filter;
  // Keeps the drop-down in step when the filter is set from code and not by the player.
  filterDropdown->Choose(static_cast<int>(filter));
  ApplyFiltersAndSort();
  grid->Show(static_cast<int>(filteredAchievements.size()), false);
}

void AchievementsMenuUI::SetSort(AchievementOrder order) {
  currentSort = order;
  // The filter stays the same; going through SetFilter rebuilds the list in the new order and
  // shows it.
  SetFilter(currentFilter);
}

void AchievementsMenuUI::ApplyFiltersAndSort() {
  filteredAchievements = GetAchievementList(currentFilter, currentSort);
  // Hidden achievements are left out only until they are unlocked. The progress bar doesn't use
  // this list, so its numbers stay the same either way.
  if (!showHiddenAchievements)
    std::erase_if(filteredAchievements, [](const AchievementData* achievement) {
      return achievement->isHidden && !AchievementManager::Instance().IsUnlocked(achievement->GetID());
    });
  // A button's position in the vector is its AchievementOrder, so exactly the one for the current
  // order turns to brass.
  for (size_t order = 0; order < sortButtons.size(); ++order)
    sortButtons[order]->SetKind(order == static_cast<size_t>(currentSort) ? Look::ButtonKind::Brass
                                                                          : Look::ButtonKind::Plain);
}

void AchievementsMenuUI::UpdateProgress() {
  const auto& manager = AchievementManager::Instance();
  const float percent = manager.GetUnlockPercent();
  progressText->SetText(fmt::format("{}/{} ({:.0f}%)", manager.GetUnlocked().size(), manager.GetAll().size(), percent));
  // The percentage runs to 100 but the fill to 1: 9 of 20 reads "9/20 (45%)" and fills 0.45.
  progressBar->SetFill(percent / 100);
}

}  // namespace DiceGame
