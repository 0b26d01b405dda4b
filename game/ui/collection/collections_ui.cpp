/*
 * Builds the collection's screen: a row of filters, a paged grid of faces and a page that explains
 * one of them. A filter replaces filteredFaces, and the grid then asks for its items by their
 * place in that list. The open and the explained face are places in it too, so they must be set
 * anew whenever it changes. While a page is looked at, a routine draws the pictures of the next
 * one.
 */
#include "game/ui/collection/collections_ui.h"

#include "engine/drawing/screen.h"
#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/canvas.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr int Columns = 7;
constexpr int ItemsPerPage = 28;
constexpr float Spacing = 25;
// No gap follows the last column: 7 * (133 + 25) - 25 = 1081.
constexpr float GridWidth = Columns * (CollectionsFaceItem::Size + Spacing) - Spacing;
// The four rows of a page take 4 * 133 + 3 * 25 = 607 of it.
constexpr float GridHeight = 715;
constexpr float FilterHeight = 90;
// Seconds from one face to the next, in which the open one isn't worth a glimpse.
constexpr float TimeBetweenFaces = 0.12f;

// In the order of the buttons.
constexpr CollectionFilter Filters[] = {std::nullopt,
                                        EffectCategory::Synergy,
                                        EffectCategory::Passive,
                                        EffectCategory::Evolution,
                                        EffectCategory::Charger,
                                        EffectCategory::Multiplier,
                                        EffectCategory::Destructive,
                                        EffectCategory::Chance,
                                        EffectCategory::Economy,
                                        EffectCategory::Utility,
                                        EffectCategory::Rotation,
                                        Secrets};

std::string LabelOf(CollectionFilter category) {
  if (!category) return "Show All";
  // Secrets is an ordinary category by value, so it must be caught before its own name is looked
  // up.
  return category == Secrets ? "Secret" : std::string(EffectCategoryData::GetName(*category));
}

}  // namespace

void CollectionsUI::Created() {
  Widget& content = BuildPage("Collection", Ground::Room);
  countText = &AddWidget<Label>(content, "Count", Place::At({1, 1}, {-Margin, -82}, {500, 70}), "",
                                TextStyle{.font = Font::Display, .size = 54, .align = Align::Right});
  Widget& board = AddWidget(content, "Board", Place::Top(186, 830, Margin));
  AddCategoryButtons(board);
  AddGrid(board);
  facePage = &AddWidget<Image>(board, "Face page", Place::At({1, 0}, {0, 0}, {530, GridHeight}), Look::Panel())
                  .GetObject()
                  .Add<FacePage>();
  // The first page without a filter is drawn before anyone opens the screen. The buttons must
  // exist by now, as their icons are drawn after the faces.
  filteredFaces = GetCollection({});
  DrawAhead(0);
}

void CollectionsUI::DrawAhead(int first) {
  // The old routine must stop before the list is cleared, or it would go on adding pictures of a
  // page no longer wanted. What drawnAhead holds stays alive until the next call.
  drawing.Stop();
  drawnAhead.clear();
  if (World::Current().Service<Screen>().hasWindow) drawing = StartRoutine(this, DrawNextPictures(first));
}

Routine CollectionsUI::DrawNextPictures(int first) {
  const auto draw = [this](SpriteRef sprite, Vec2 size) {
    // Drawn at the canvas's present scale, as a picture for another scale would be of no use on
    // the screen.
    sprite->At(size, GetObject().GetInParents<Canvas>()->GetObject().LocalScale().x);
    drawnAhead.push_back(std::move(sprite));
  };
  // The last page may be short, and a start beyond the end draws no faces: with 40 faces, 28 draws
  // twelve and 56 none.
  for (int next = first; next < std::min<int>(first + ItemsPerPage, filteredFaces.size()); ++next) {
    co_await NextFrame();
    draw(CollectedTile::PictureOf(filteredFaces[next]), Vec2(CollectionsFaceItem::Size));
  }
  // Buttons are added in Created alone, so these references hold across the waits.
  for (const auto& [category, button, icon] : categoryButtons) {
    co_await NextFrame();
    if (icon) draw(icon->GetSprite(), icon->Size());
  }
}

void CollectionsUI::AddCategoryButtons(const Widget& board) {
  Widget& row = AddWidget(board, "Categories", Place::Top(0, FilterHeight));
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 12});
  for (CollectionFilter category : Filters) AddCategoryButton(row, category);
}

void CollectionsUI::AddCategoryButton(const Widget& row, CollectionFilter category) {
  const std::string name = LabelOf(category);
  Button& button = AddButton(row, name, Place{.size = {1, FilterHeight}}, Look::ButtonKind::Plain, name, 25);
  Label& label = *button.GetObject().GetInChildren<Label>(true);
  // The width follows the name, which is known once the label exists: a name of 100 units makes a
  // button of 140.
  button.SetSize({label.PreferredSize().x + 40, FilterHeight});
  Image* picture = nullptr;
  if (category) {
    label.SetPlace(Place::Bottom(Look::ButtonHeight + 5, 32));
    const std::string icon(category == Secrets ? "domino-mask" : EffectCategoryData::GetIcon(*category));
    picture = &AddWidget<Image>(button, "Icon", Place::At({0.5f, 1}, {0, -8}, Vec2(36)), Icon(icon));
    picture->SetPointerTarget(false);
  }
  button.OnClick.Subscribe(this, [this, category] { OnCategoryButtonClicked(category); });
  categoryButtons.push_back({category, &button, picture});
}

void CollectionsUI::AddGrid(const Widget& board) {
  grid = &AddWidget(board, "Faces", Place::At({0, 0}, {0, 0}, {GridWidth, GridHeight})).GetObject().Add<PagedGrid>();
  const Layout layout{
      .kind = Layout::Kind::Grid, .spacing = Spacing, .columns = Columns, .cell = Vec2(CollectionsFaceItem::Size)};
  const auto make = [this](const Widget& parent, int slot) -> Widget& {
    auto& card = AddWidget<Button>(parent, "Face", Place{.size = Vec2(CollectionsFaceItem::Size)}, nullptr);
    // Kept in the order of making and looked up by slot below, so the grid must make its slots in
    // order from 0.
    items.push_back(&card.GetObject().Add<CollectionsFaceItem>());
    // The card keeps its slot, not a face, since another face lies in it after a turn of the page.
    // The grid is asked at the moment of the click.
    card.OnClick.Subscribe(this, [this, slot] {
      Play(&SoundManager::PlayFaceSelectedSound);
      Open(grid->ItemIn(slot));
    });
    card.OnEnter.Subscribe(this, [this, slot] { PointAt(slot); });
    card.OnExit.Subscribe(this, [this] { PointAt({}); });
    return card;
  };
  grid->Build(layout, ItemsPerPage, make, [this](int slot, int item) {
    items[slot]->DisplayFace(filteredFaces[item], item == openFace);
    // The first slot tells where the page begins: with item 28 in it, drawing ahead starts at 56.
    if (slot == 0) DrawAhead(item + ItemsPerPage);
  });
  grid->OnPageTurned.Subscribe(this, [this] {
    openFace = FirstKnownOnPage();
    Explain(openFace);
  });
}

int CollectionsUI::FirstKnownOnPage() const {
  // On the second page of 40 faces this looks at items 28 to 39. If they are all hidden, the first
  // of them is opened as a shadow.
  const int first = grid->ItemIn(0), end = std::min(first + ItemsPerPage, static_cast<int>(filteredFaces.size()));
  for (int item = first; item < end; ++item)
    if (!filteredFaces[item].isHidden) return item;
  return first;
}

void CollectionsUI::Refresh() {
  selectedCategory = {};
  ApplyFilter(true);
}

void CollectionsUI::OnCategoryButtonClicked(CollectionFilter category) {
  Play(&SoundManager::PlayMenuButtonClickSound);
  selectedCategory = category;
  ApplyFilter(false);
}

void CollectionsUI::ApplyFilter(bool isOpening) {
  // An icon is there just where the category has a value, so testing the icon also guards the
  // category below.
  for (const auto& [category, button, icon] : categoryButtons) {
    const bool isSelected = category == selectedCategory;
    button->SetKind(isSelected ? Look::ButtonKind::Brass : Look::ButtonKind::Plain);
    if (icon) icon->SetTint(isSelected ? Look::TextOnBrass : EffectCategoryData::GetIconColor(*category));
  }
  filteredFaces = GetCollection(selectedCategory);
  const auto known = std::ranges::count(filteredFaces, false, &CollectedFace::isHidden);
  countText->SetText(fmt::format("{} {}", known, Colored(fmt::format("/ {}", filteredFaces.size()), Look::QuietText)));
  // Set before the grid is filled, because each item compares itself with it to show its ring.
  openFace = 0;
  grid->Show(static_cast<int>(filteredFaces.size()), isOpening);
  Explain(0);
}

void CollectionsUI::Open(int index) {
  openFace = index;
  // The list is the same, but the items must be displayed again for the ring to move.
  grid->Refresh(static_cast<int>(filteredFaces.size()));
  Explain(index);
}

void CollectionsUI::PointAt(std::optional<int> slot) {
  // Entering a card drops the return that leaving the last one had planned. So crossing the gap in
  // less than 0.12 seconds goes straight from face to face.
  CancelCall(returning);
  if (slot)
    Explain(grid->ItemIn(*slot));
  else
    returning = CallLaterInRealTime(this, TimeBetweenFaces, [this] {
      // A click may have opened the face that is explained already; showing it again would make
      // the page pulse for nothing.
      if (explainedFace != openFace) Explain(openFace);
    });
}

void CollectionsUI::Explain(int index) {
  explainedFace = index;
  // A filter may leave no faces. The page is hidden then, and index 0 is never looked up.
  facePage->GetObject().SetActive(!filteredFaces.empty());
  if (!filteredFaces.empty()) facePage->DisplayFace(filteredFaces[index]);
}

}  // namespace DiceGame
