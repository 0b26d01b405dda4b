/*
 * Spreads a list of any length over a fixed set of slots. Build makes the slots and the pager and
 * must run first; Show, Refresh and TurnPage then change the count or the page, and all end in
 * DisplayPage, which brings the page into range and fills the slots.
 */
#include "game/ui/pages/paged_grid.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units, from the middle.
constexpr float ButtonDistance = 190;

constexpr float FadeSeconds = 0.3f;
// Between one item and the next.
constexpr float StaggerSeconds = 0.02f;

}  // namespace

void PagedGrid::Build(const Layout& layout, int itemsPerPage, const Make& make, Fill fillSlot) {
  fill = std::move(fillSlot);
  Widget& grid = AddWidget(*Get<Widget>(), "Grid", Place::Fill());
  grid.SetLayout(layout);
  // A slot's index here is the one that fill and ItemIn receive later.
  for (int slot = 0; slot < itemsPerPage; ++slot) slots.push_back(&make(grid, slot));
  AddPager();
}

void PagedGrid::AddPager() {
  Widget& pager = AddWidget(*Get<Widget>(), "Pager", Place::Bottom(0, 84));
  const auto add = [&](const char* name, const char* text, int direction) {
    // The direction also gives the side: -1 puts the button at -190, 1 at 190.
    const Place place = Place::At({0.5f, 0.5f}, {ButtonDistance * static_cast<float>(direction), 0}, {84, 84});
    Button& button = AddArrowButton(pager, name, place, text, 64);
    button.OnClick.Subscribe(this, [this, direction] { TurnPage(direction); });
    return &button;
  };
  prevPageButton = add("Previous Page", "‹", -1);
  nextPageButton = add("Next Page", "›", 1);
  pageInfoText = &AddWidget<Label>(pager, "Page number", Place::Fill(), "",
                                   TextStyle{.font = Font::Display, .size = 40, .align = Align::Center});
}

void PagedGrid::Show(int itemCount, bool isOpening) {
  currentPage = 0;
  Refresh(itemCount);
  // Only after Refresh, since DisplayPage completes running tweens and would cut the fade short.
  if (isOpening) Arrive();
}

void PagedGrid::Refresh(int itemCount) {
  count = itemCount;
  DisplayPage();
}

void PagedGrid::TurnPage(int direction) {
  currentPage += direction;
  Play(&SoundManager::PlayMenuNavigationSound);
  // Raised when ItemIn already counts from the new page, but the slots still show the old items.
  OnPageTurned.Raise();
  DisplayPage();
}

void PagedGrid::DisplayPage() {
  const int perPage = static_cast<int>(slots.size());
  // Rounds up and needs at least one slot: 25 items at 10 per page give 34 / 10 = 3 pages. An
  // empty list still has one page, without items.
  const int totalPages = std::max(1, (count + perPage - 1) / perPage);
  // Keeps the page in range when the list has shrunk: page index 2 becomes 1 if only two pages are
  // left.
  currentPage = std::clamp(currentPage, 0, totalPages - 1);
  for (int slot = 0; slot < perPage; ++slot) {
    const int item = ItemIn(slot);
    // Brings a slot that is still fading in to its end, so a quick turn doesn't leave it half
    // transparent.
    CompleteTweens(slots[slot]);
    slots[slot]->GetObject().SetActive(item < count);
    if (item < count) fill(slot, item);
  }
  prevPageButton->SetInteractable(currentPage > 0);
  nextPageButton->SetInteractable(currentPage < totalPages - 1);
  pageInfoText->SetText(fmt::format("Page {} / {}", currentPage + 1, totalPages));
}

void PagedGrid::Arrive() {
  float delay = 0;
  for (Widget* slot : slots) {
    slot->SetOpacity(0);
    // The delay grows before it is used, so the first slot waits 0.02 seconds and the tenth 0.2.
    FadeTo(*slot, 1, FadeSeconds).With(Ease::OutQuad).After(delay += StaggerSeconds).InRealTime();
  }
}

}  // namespace DiceGame
