#pragma once

#include <functional>

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// A list that is read page by page: the same few slots show one page after the other, and two buttons below turn it.
class PagedGrid final : public Engine::Component {
 public:
  // Makes a slot for any item.
  using Make = std::function<Engine::Widget&(const Engine::Widget& grid, int slot)>;
  // Writes an item of the list into a slot.
  using Fill = std::function<void(int slot, int item)>;
  // Builds the grid on this component's widget.
  void Build(const Engine::Layout& layout, int itemsPerPage, const Make& make, Fill fillSlot);

  // Begins at the first page. The items of a page that has just opened come one after another.
  void Show(int itemCount, bool isOpening);
  // The list has changed: stays on this page while it exists.
  void Refresh(int itemCount);

  // The player has turned to another page, which isn't filled yet.
  Engine::Event<> OnPageTurned;

  int ItemIn(int slot) const { return currentPage * static_cast<int>(slots.size()) + slot; }

 private:
  void AddPager();
  void TurnPage(int direction);
  void DisplayPage();
  void Arrive();

  Fill fill;
  std::vector<Engine::Widget*> slots;
  Engine::Button* prevPageButton = nullptr;
  Engine::Button* nextPageButton = nullptr;
  Engine::Label* pageInfoText = nullptr;
  int count = 0;
  int currentPage = 0;
};

}  // namespace DiceGame
