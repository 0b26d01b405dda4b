/*
 * Checks where widgets end up and how brightly they are shown: anchors, window sizes, layouts,
 * texts and the order of drawing. The canvas is 1920 by 1080 at first, with y growing upwards, and
 * the expected numbers follow from that. Many tests read a position right after a change and
 * without a frame, so asking for it has to bring the layout up to date.
 */
#include "engine/widgets/widget.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"

namespace Engine {
namespace {

struct WidgetTest : testing::Test {
  World world;
  Canvas& canvas = AddCanvas("Canvas");

  Vec2 LowerLeftOnScreen(const Widget& widget) { return widget.ToScreen(widget.LowerLeft()); }
};

TEST_F(WidgetTest, KeepsItsDistanceFromItsCornerOnEveryWindow) {
  // The offset leads from the parent's corner to the widget's own corner: 1920 - 40 - 200 = 1680
  // and 1080 - 30 - 100 = 950 for the lower left.
  Widget& corner = AddWidget(canvas, "Corner", Place::At({1, 1}, {-40, -30}, {200, 100}));
  Widget& middle = AddWidget(canvas, "Middle", Place::At({0.5f, 0.5f}, {0, 0}, {200, 100}));
  EXPECT_EQ(LowerLeftOnScreen(corner), Vec2(1920 - 240, 1080 - 130));

  Interface::Current().SetScreenSize({960, 540});
  // At half the size distances shrink as well: 240 becomes 120 and 130 becomes 65.
  EXPECT_EQ(LowerLeftOnScreen(corner), Vec2(960 - 120, 540 - 65));

  // Narrower than the canvas: everything shrinks, and there is more room above and below.
  Interface::Current().SetScreenSize({960, 1080});
  EXPECT_EQ(LowerLeftOnScreen(corner), Vec2(960 - 120, 1080 - 65));
  EXPECT_EQ(LowerLeftOnScreen(middle), Vec2(480 - 50, 540 - 25));
  // The width sets the scale, 960 / 1920 = 0.5, so the height of 1080 holds 2160 canvas units.
  EXPECT_EQ(canvas.Size(), Vec2(1920, 2160));
}

TEST_F(WidgetTest, WhoStandsBesideAnotherHearsWhenItHasMovedWithTheWindow) {
  const Widget& corner = AddWidget(canvas, "Corner", Place::At({1, 1}, {0, 0}, {100, 100}));
  std::vector<float> edges;
  Interface::Current().OnResized.Subscribe(&corner, [&] { edges.push_back(corner.GetObject().Position().x); });
  // The first size is the one already there and the third repeats the second, so one call is
  // expected. By then the corner must already stand at 2560, or the listener would read its old
  // place.
  for (float width : {1920, 2560, 2560}) Interface::Current().SetScreenSize({width, 1080});
  EXPECT_THAT(edges, testing::ElementsAre(2560));
}

TEST_F(WidgetTest, WhatHidesOthersLeavesThemAsMuchLightAsItDoesntTake) {
  Widget& below = AddWidget(canvas, "Below", Place::Fill());
  Widget& page = AddWidget(canvas, "Page", Place::Fill());
  Widget& onPage = AddWidget(page, "On the page", Place::Fill());
  const auto opacityOf = [](const Widget& widget) {
    for (const Interface::Item& item : Interface::Current().Items())
      if (item.widget == &widget) return item.opacity;
    // No opacity is negative, so a widget that isn't among the items can't be mistaken for an
    // invisible one.
    return -1.0f;
  };
  page.SetHidesOthers(true);
  page.SetOpacity(0.75f);
  // The page takes 0.75 of the light and leaves 0.25 to what lies below. Its own children aren't
  // hidden by it; they share its opacity.
  EXPECT_EQ(opacityOf(below), 0.25f);
  EXPECT_EQ(opacityOf(onPage), 0.75f);
  page.SetOpacity(0);
  EXPECT_EQ(opacityOf(below), 1);
}

TEST_F(WidgetTest, BetweenTwoDarkScreensItNeverGetsBrighter) {
  Image& before = AddWidget<Image>(canvas, "Before", Place::Fill(), nullptr, Color{0, 0, 0, 0.9f});
  Image& next = AddWidget<Image>(canvas, "Next", Place::Fill(), nullptr, Color{0, 0, 0, 0.7f});
  before.SetHidesOthers(true);
  next.SetHidesOthers(true);
  for (const float way : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f}) {
    next.SetOpacity(way);
    float light = 1;
    for (const Interface::Item& item : Interface::Current().Items())
      if (const auto* veil = dynamic_cast<const Image*>(item.widget)) light *= 1 - veil->Tint().a * item.opacity;
    EXPECT_NEAR(light, Lerp(0.1f, 0.3f, way), 0.001f);
  }
}

TEST_F(WidgetTest, APulseEndsAtTheSizeThatItsWidgetWasGivenMeanwhile) {
  Widget& panel = AddWidget(canvas, "Panel", Place());
  panel.GetObject().SetLocalScale(Vec3(0.5f));
  Pulse(panel, 1.2f, 1, 1);
  for (int frame = 0; frame < 5; ++frame) world.RunFrame(0.1f);
  EXPECT_GT(panel.GetObject().LocalScale().x, 0.5f);
  // Changes the size in the midst of the pulse. The pulse must go on from the new size; one that
  // had remembered 0.5 would return there at the end.
  panel.GetObject().SetLocalScale(Vec3(1));
  world.RunFrame(0.1f);
  EXPECT_GT(panel.GetObject().LocalScale().x, 1);
  for (int frame = 0; frame < 20; ++frame) world.RunFrame(0.1f);
  EXPECT_EQ(panel.GetObject().LocalScale(), Vec3(1));
}

TEST_F(WidgetTest, GrowsWithItsParentBetweenAnchors) {
  Widget& panel = AddWidget(canvas, "Panel", Place::At({0, 0}, {0, 0}, {400, 300}));
  Widget& inside = AddWidget(panel, "Inside", Place::Fill({.left = 10, .right = 20, .top = 30, .bottom = 40}));
  EXPECT_EQ(LowerLeftOnScreen(inside), Vec2(10, 40));
  // The insets are taken off the parent: 400 - 10 - 20 = 370 and 300 - 30 - 40 = 230.
  EXPECT_EQ(inside.Size(), Vec2(370, 230));
  panel.SetSize({500, 300});
  EXPECT_EQ(LowerLeftOnScreen(inside), Vec2(10, 40));
  EXPECT_EQ(inside.Size(), Vec2(470, 230));
}

TEST_F(WidgetTest, AnchoredAndLocalPositionStayTheSamePlace) {
  Widget& widget = AddWidget(canvas, "Widget", Place::At({1, 0}, {-100, 50}, {20, 20}));
  // The local position below is read from the object, so the layout has to be done first.
  Interface::Current().Layout();
  Object& object = widget.GetObject();
  Vec3 local = object.LocalPosition();

  object.SetLocalPosition(local + Vec3(5, 7, 0));
  // Moving the object moves the anchored position by the same amount: -100 + 5 and 50 + 7.
  EXPECT_EQ(widget.AnchoredPosition(), Vec2(-95, 57));
  widget.SetAnchoredPosition({-100, 50});
  EXPECT_EQ(object.LocalPosition(), local);

  // Moved by hand it still belongs to its corner.
  object.SetLocalPosition(local + Vec3(5, 7, 0));
  Interface::Current().SetScreenSize({3840, 1080});
  Interface::Current().Layout();
  // On a window twice as wide the distance to the corner is kept, and not the old local position.
  EXPECT_EQ(widget.AnchoredPosition(), Vec2(-95, 57));
}

TEST_F(WidgetTest, CanBePutOnAPointOfTheScreen) {
  Widget& widget = AddWidget(canvas, "Coins", Place::At({0, 0}, {0, 0}, {20, 20}));
  widget.MoveToScreen({300, 400});
  EXPECT_EQ(widget.AnchoredPosition(), Vec2(300, 400));
  EXPECT_EQ(widget.ToScreen(widget.FromScreen({12, 34})), Vec2(12, 34));
}

TEST_F(WidgetTest, KeepsItsPlaceOnTheScreenUnderAnotherParent) {
  Widget& left = AddWidget(canvas, "Left", Place::At({0, 0}, {0, 0}, {400, 400}));
  Widget& right = AddWidget(canvas, "Right", Place::At({1, 1}, {0, 0}, {300, 300}));
  Widget& child = AddWidget(left, "Child", Place::At({1, 1}, {0, 0}, {50, 50}));
  Vec2 before = LowerLeftOnScreen(child);
  // The place on the screen stays, so the offset from the new parent's corner has to be worked out
  // anew.
  child.GetObject().SetParent(&right.GetObject());
  EXPECT_EQ(LowerLeftOnScreen(child), before);
}

struct LayoutTest : WidgetTest {
  Widget& Box(Widget& parent, Vec2 size) { return AddWidget(parent, "Box", Place::At({0, 0}, {0, 0}, size)); }
};

TEST_F(LayoutTest, ARowStandsSideBySideWithoutTheInactiveAndTheExcused) {
  Widget& row = AddWidget(canvas, "Row", Place::At({0, 0}, {0, 0}, {500, 100}));
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 10, .padding = Insets::All(5)});
  Widget& first = Box(row, {100, 40});
  Widget& inactive = Box(row, {70, 40});
  Widget& excused = Box(row, {70, 40});
  Widget& last = Box(row, {100, 20});
  inactive.GetObject().SetActive(false);
  excused.SetIgnoresLayout(true);
  // Rows hang from the upper edge: 100 - 5 - 40 = 55. The last box is 20 high and stands at 75,
  // and its x is 5 + 100 + 10 = 115, as if the two between weren't there.
  EXPECT_EQ(LowerLeftOnScreen(first), Vec2(5, 55));
  EXPECT_EQ(LowerLeftOnScreen(last), Vec2(115, 75));
  EXPECT_EQ(LowerLeftOnScreen(excused), Vec2(0, 0));

  inactive.GetObject().SetActive(true);
  // Active again, the box takes its width and one spacing: 115 + 70 + 10 = 195.
  EXPECT_EQ(LowerLeftOnScreen(last), Vec2(195, 75));
  first.GetObject().Destroy();
  // The destroyed box leaves the row with this frame, which gives back 110.
  world.RunFrame(0);
  EXPECT_EQ(LowerLeftOnScreen(last), Vec2(85, 75));
}

TEST_F(LayoutTest, ARowFollowsTheOrderOfTheTree) {
  Widget& row = AddWidget(canvas, "Row", Place::At({0, 0}, {0, 0}, {500, 100}));
  row.SetLayout({.kind = Layout::Kind::Row});
  Widget& first = Box(row, {100, 100});
  Widget& second = Box(row, {100, 100});
  EXPECT_EQ(LowerLeftOnScreen(second), Vec2(100, 0));
  first.GetObject().SetParent(&canvas.GetObject());
  // Coming back, it is the last child, so the two boxes change places.
  first.GetObject().SetParent(&row.GetObject());
  EXPECT_EQ(LowerLeftOnScreen(second), Vec2(0, 0));
  EXPECT_EQ(LowerLeftOnScreen(first), Vec2(100, 0));
}

TEST_F(LayoutTest, AFlexibleChildTakesWhatIsLeft) {
  Widget& row = AddWidget(canvas, "Row", Place::At({0, 0}, {0, 0}, {500, 100}));
  row.SetLayout({.kind = Layout::Kind::Row, .stretches = true});
  Widget& flexible = Box(row, {10, 10});
  Widget& fixed = Box(row, {100, 10});
  flexible.SetIsFlexible(true);
  // The fixed box keeps its 100, so the flexible one gets 500 - 100 = 400 instead of its own 10.
  // The height of 100 comes from stretching.
  EXPECT_EQ(LowerLeftOnScreen(fixed), Vec2(400, 0));
  EXPECT_EQ(flexible.Size(), Vec2(400, 100));
}

TEST_F(LayoutTest, APanelGrowsWithTheTextInItsColumn) {
  Widget& panel = AddWidget(canvas, "Panel", Place::At({0, 0}, {0, 0}, {300, 0}));
  panel.SetLayout({.kind = Layout::Kind::Column, .padding = Insets::All(20), .stretches = true});
  // Only the height follows the content; the width stays 300, which leaves the label 300 - 2 * 20
  // = 260.
  panel.SetFitsContent(false, true);
  Label& label = AddWidget<Label>(panel, "Text", Place{}, "short");
  label.SetWraps(true);
  Interface::Current().Layout();
  float oneLine = panel.Size().y;
  label.SetText("a text that is too long for a single line of this panel");
  EXPECT_GT(label.LineCount(), 1);
  // The 40 are the padding above and below. Without them the height must be that of one line times
  // the number of lines, give or take some rounding.
  EXPECT_NEAR(panel.Size().y - 40, (oneLine - 40) * label.LineCount(), 3);
  EXPECT_EQ(label.Size().x, 260);
}

TEST_F(LayoutTest, ATextBreaksIntoLinesBeforeItsLettersShrink) {
  const std::string words = "a text that is too long for a single line of this label";
  Label& label = AddWidget<Label>(canvas, "Text", Place::At({0, 0}, {0, 0}, {300, 200}), words);
  label.SetShrinks(true);
  EXPECT_GT(label.LineCount(), 1);
  EXPECT_EQ(label.LetterScale(), 1);
  // There is no room for a second line now, so the letters have to shrink to well under their
  // size.
  label.SetSize({300, 20});
  EXPECT_EQ(label.LineCount(), 1);
  const float inOneLine = label.LetterScale();
  EXPECT_LT(inOneLine, 0.6f);
  // Two lines fit here with larger letters than one line would allow, so breaking and shrinking
  // have to be weighed together.
  label.SetSize({300, 60});
  EXPECT_EQ(label.LineCount(), 2);
  EXPECT_GT(label.LetterScale(), inOneLine + 0.1f);
  label.SetText("Incomprehensibilities");
  label.SetSize({150, 200});
  EXPECT_EQ(label.LineCount(), 1) << "words stay whole";
}

TEST_F(LayoutTest, AButtonWithoutAWidthFollowsItsTextAndMovesItsNeighbours) {
  Widget& row = AddWidget(canvas, "Row", Place::At({0, 0}, {0, 0}, {900, 100}));
  row.SetLayout({.kind = Layout::Kind::Row});
  // A width of zero lets the button take its width from the text.
  Button& button = AddButton(row, "Die", Place::At({0, 0}, {0, 0}, {0, 90}), Look::ButtonKind::Plain, "Buy");
  Widget& next = Box(row, {100, 90});
  float narrow = LowerLeftOnScreen(next).x;
  button.SetText("Buy a Die: 12 pips");
  EXPECT_GT(LowerLeftOnScreen(next).x, narrow + 100);
  // The button starts at 0 and the row has no spacing, so its neighbour begins where it ends.
  EXPECT_EQ(LowerLeftOnScreen(next).x, button.Size().x);
}

TEST_F(LayoutTest, AGridFillsItsRowsFromTheUpperLeft) {
  Widget& grid = AddWidget(canvas, "Grid", Place::At({0, 0}, {0, 0}, {400, 400}));
  grid.SetLayout({.kind = Layout::Kind::Grid, .spacing = 10, .columns = 3, .cell = {100, 50}});
  std::vector<Widget*> cells;
  for (int i = 0; i < 5; ++i) cells.push_back(&Box(grid, {1, 1}));
  // The third cell starts at 2 * (100 + 10) = 220 and hangs from the top at 400 - 50 = 350. The
  // fourth begins the next row, 50 + 10 lower. The boxes' own size of 1 by 1 gives way to the
  // cell's.
  EXPECT_EQ(LowerLeftOnScreen(*cells[2]), Vec2(220, 350));
  EXPECT_EQ(LowerLeftOnScreen(*cells[3]), Vec2(0, 290));
  EXPECT_EQ(cells[3]->Size(), Vec2(100, 50));
}

TEST_F(WidgetTest, IsLaidOutBeforeTheSceneWakes) {
  struct Witness : Component {
    Vec3 resting;
    // Notes the position at the moment of creation, so a layout that came afterwards would be too
    // late.
    void Created() override { resting = GetObject().LocalPosition(); }
  };
  Witness* witness = nullptr;
  world.AddScene("Menu", [&] {
    Canvas& menu = AddCanvas("Menu");
    Widget& widget = AddWidget(menu, "Widget", Place::At({1, 1}, {0, 0}, {100, 100}));
    witness = &widget.GetObject().Add<Witness>();
  });
  world.LoadScene("Menu");
  world.RunFrame(0);
  // Local positions count from the canvas's middle, so its upper right corner is half of 1920 by
  // 1080.
  EXPECT_EQ(witness->resting, Vec3(960, 540, 0));
}

TEST_F(WidgetTest, NothingIsDrawnAnewWhileNothingChanges) {
  Label& label = AddWidget<Label>(canvas, "Label", Place{}, "7");
  EXPECT_EQ(Interface::Current().Quads().size(), 1u);
  unsigned version = Interface::Current().Version();
  world.RunFrame(0.1f);
  label.SetText("7");
  label.SetOpacity(1);
  // Setting the same text and opacity again must not count as a change, nor may a frame in which
  // nothing happens.
  EXPECT_EQ(Interface::Current().Version(), version);
  label.SetText("77");
  // One quad for each letter.
  EXPECT_EQ(Interface::Current().Quads().size(), 2u);
}

}  // namespace
}  // namespace Engine
