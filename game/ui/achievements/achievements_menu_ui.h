/*
 * Holds what the player chose on the achievements page and what follows from it. Filter and order
 * decide filteredAchievements, and the grid draws from that list into a set of reusable items.
 * Changing either choice has to go through the setters, which bring the list and the grid along.
 */
#pragma once

#include "engine/objects/single.h"
#include "engine/widgets/drop_down.h"
#include "game/ui/achievements/achievement_item_ui.h"
#include "game/ui/achievements/achievement_list.h"
#include "game/ui/pages/page.h"
#include "game/ui/pages/paged_grid.h"

namespace DiceGame {

// All achievements, page by page.
class AchievementsMenuUI final : public Engine::Single<AchievementsMenuUI, Page> {
 public:
  // Locked ones among them stand there as "???".
  bool showHiddenAchievements = true;

  void SetFilter(AchievementFilter filter);
  void SetSort(AchievementOrder order);

  void Created() override;

 private:
  void Refresh() override;
  void AddProgress(const Engine::Widget& content);
  void AddChoices(const Engine::Widget& board);
  void AddGrid(const Engine::Widget& board);
  void ApplyFiltersAndSort();
  void UpdateProgress();

  AchievementFilter currentFilter = AchievementFilter::All;
  AchievementOrder currentSort = AchievementOrder::Title;
  // Borrowed pointers, replaced as a whole by ApplyFiltersAndSort. The grid's item numbers are
  // indices into it.
  std::vector<const AchievementData*> filteredAchievements;
  // One for each slot of the grid, not for each achievement.
  std::vector<AchievementItemUI*> items;
  PagedGrid* grid = nullptr;
  Engine::DropDown* filterDropdown = nullptr;
  // In the order of AchievementOrder.
  std::vector<Engine::Button*> sortButtons;
  Engine::Label* progressText = nullptr;
  Engine::Image* progressBar = nullptr;
};

}  // namespace DiceGame
