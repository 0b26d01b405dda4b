/*
 * Opens a list of options from a button and keeps the chosen index. Open covers the root with a
 * transparent image that holds a panel of scrolling rows; list refers to that cover and tells
 * whether it is open. A pick, a click beside the panel, Escape, a resize or deactivation leads to
 * Close, which destroys it. Only a pick by hand raises OnChanged.
 */
#include "engine/widgets/drop_down.h"

#include "engine/sprites/control_look.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/scroll_view.h"

namespace Engine {
namespace {

// Canvas units.
constexpr float RowHeight = 62;
constexpr float RowGap = 4;
constexpr float ListPadding = 14;
constexpr float GapToList = 8;
constexpr float ArrowSize = 22;
constexpr float ArrowMargin = 26;
// Longer lists scroll.
constexpr int MostRows = 7;

// Gaps lie only between rows: three rows need 66 * 3 - 4 = 194.
float HeightOf(int rows) { return (RowHeight + RowGap) * static_cast<float>(rows) - RowGap; }

// The nearest order set on the widget or above it counts, as in Interface::Collect. One more puts
// the list above the button's surroundings.
int OrderOf(const Widget* widget) {
  while (widget && !widget->Order()) widget = widget->ParentWidget();
  return widget ? *widget->Order() : 0;
}

}  // namespace

DropDown::DropDown(std::vector<std::string> options) : Button(Look::ButtonKind::Plain), options(std::move(options)) {
  closeAction.performed.Subscribe(this, &DropDown::Close);
}

void DropDown::Choose(int index) {
  // An index outside the options becomes -1, which empties the text.
  chosen = index >= 0 && index < static_cast<int>(options.size()) ? index : -1;
  SetText(chosen < 0 ? "" : options[chosen]);
}

void DropDown::Click() {
  if (!CanClick()) return;
  OnClick.Raise();
  Open();
}

void DropDown::Open() {
  // A list that is still open goes first, so that list never loses track of a cover on the screen.
  Close();
  if (options.empty()) return;
  const Widget& root = TopWidget();
  Image& screen = AddWidget<Image>(root, "Options", Place::Fill(), nullptr, Color{0, 0, 0, 0});
  screen.SetOrder(OrderOf(this) + 1);
  screen.OnClick.Subscribe(this, &DropDown::Close);
  list = &screen;
  // The panel's place is worked out once from where the button stands now; after a resize it would
  // no longer match.
  Interface::Current().OnResized.Subscribe(&screen, [this] { Close(); });
  closeAction.Enable();

  // Below the button, or above it where there is more room.
  Vec2 lower = root.FromScreen(ToScreen(LowerLeft()));
  Vec2 upper = root.FromScreen(ToScreen(UpperRight()));
  // One gap parts the list from the button, the other keeps it off the screen's edge.
  float below = lower.y - root.LowerLeft().y - 2 * GapToList;
  float above = root.UpperRight().y - upper.y - 2 * GapToList;
  float wanted = HeightOf(std::min<int>(MostRows, options.size())) + 2 * ListPadding;
  // Seven rows want 458 + 28 = 486. With 300 below and 400 above, 300 is less than 400, so the
  // list opens upwards, 400 high. With only 200 above, it opens down at 300.
  bool opensDown = below >= std::min(wanted, above);
  float height = std::min(wanted, opensDown ? below : above);
  Vec2 corner(lower.x, opensDown ? lower.y - GapToList - height : upper.y + GapToList);
  Place place = Place::At({0, 0}, corner - root.LowerLeft(), {upper.x - lower.x, height});
  Image& panel = AddWidget<Image>(screen, "Panel", place, Look::Well());
  AddRows(panel);
}

void DropDown::AddRows(const Widget& panel) {
  Layout column{.kind = Layout::Kind::Column, .spacing = RowGap, .stretches = true};
  auto& rows = AddWidget<ScrollView>(panel, "Rows of options", Place::Fill(Insets::All(ListPadding)), column);
  for (int index = 0; const std::string& option : options) {
    Button& row = AddWidget<Button>(rows, "Option", Place{.size = {100, RowHeight}}, Look::ListRow(index == chosen));
    AddWidget<Label>(row, "Text", Place::Fill({.left = 16, .right = 16}), option, TextStyle{.size = 30});
    row.OnClick.Subscribe(this, [this, index] { ChooseByHand(index); });
    ++index;
  }
  // Aims three rows before the chosen one, to have it in the middle of seven: for option 10 that
  // is HeightOf(7) = 458.
  rows.ScrollTo(HeightOf(chosen - MostRows / 2));
}

void DropDown::Close() {
  if (list) list->GetObject().Destroy();
  list = nullptr;
  closeAction.Disable();
}

void DropDown::ChooseByHand(int index) {
  // Closed and stored before the event, so a subscriber finds the list gone and Chosen() up to
  // date. Picking the same option again only closes.
  Close();
  if (index == chosen) return;
  Choose(index);
  OnChanged.Raise(index);
}

void DropDown::Deactivated() {
  // The list hangs from the root, not from this button, so it wouldn't disappear with it.
  Close();
  Button::Deactivated();
}

void DropDown::Draw(Painter& painter) const {
  Button::Draw(painter);
  // The middle of the face above the lower edge, where the text stands too. ContentOffset moves
  // only children by itself, so the arrow has to add it.
  Vec2 middle = (LowerLeft() + UpperRight() + Vec2(0, Look::ButtonHeight)) / 2.0f + ContentOffset();
  Vec2 corner(UpperRight().x - ArrowMargin - ArrowSize, middle.y - ArrowSize / 2);
  painter.DrawSprite(*Look::Arrow(), corner, Vec2(ArrowSize), Look::Text);
}

}  // namespace Engine
