/*
 * Covers the way of a tooltip from its place to its end. The first tests call the placing alone,
 * with plain rectangles. The others move a pointer over widgets in a small world, let frames pass
 * and compare the texts on the screen: when a tooltip opens, what closes it, and how tooltips
 * behave that name faces and can be entered themselves. The last test colours amounts in a text
 * without any world.
 */
#include <gmock/gmock.h>

#include "engine/input/input.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "game/faces/dice_face_database.h"
#include "game/persistence/game_settings.h"
#include "game/ui/tooltips/category_icon_tooltip.h"
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"
#include "game/ui/tooltips/simple_tooltip.h"
#include "game/ui/tooltips/tooltip_manager.h"
#include "game/ui/tooltips/tooltip_view.h"
#include "tests/engine/widgets/screen_texts.h"

namespace DiceGame {
namespace {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

bool Overlap(const Area& a, const Area& b) {
  // Strict on both axes, so areas that share only an edge don't overlap.
  return glm::all(glm::lessThan(a.min, b.max)) && glm::all(glm::lessThan(b.min, a.max));
}

TEST(TooltipPlace, StaysInsideTheScreenAndBesideItsSubject) {
  const Vec2 size{480, 220};
  for (Vec2 screen : {Vec2(1920, 1080), Vec2(1920, 1440), Vec2(2520, 1080)}) {
    const Area room{-screen / 2.0f, screen / 2.0f};
    // From a mere point to a wide row and a tall card. The loops below move each of them through
    // the room in steps of 37, and keep it wholly inside.
    for (Vec2 half : {Vec2(0), Vec2(60), Vec2(430, 50), Vec2(260, 375)})
      for (float x = room.min.x + half.x; x <= room.max.x - half.x; x += 37)
        for (float y = room.min.y + half.y; y <= room.max.y - half.y; y += 37) {
          const Area subject{Vec2(x, y) - half, Vec2(x, y) + half};
          const Vec2 center = PlaceBeside(subject, size, room).center;
          const Area tooltip{center - size / 2.0f, center + size / 2.0f};
          ASSERT_FALSE(Overlap(tooltip, subject)) << x << ", " << y;
          // Strict too: the tooltip may not even touch the edge of the screen.
          ASSERT_TRUE(glm::all(glm::greaterThan(tooltip.min, room.min))) << x << ", " << y;
          ASSERT_TRUE(glm::all(glm::lessThan(tooltip.max, room.max))) << x << ", " << y;
        }
  }
}

TEST(TooltipPlace, HidesNoOtherDieWhereItCan) {
  const Area room{{-960, -540}, {960, 540}}, die{{-50, -50}, {50, 50}};
  const Area behind{{-50, 130}, {50, 230}}, before{{-50, -230}, {50, -130}}, right{{200, -50}, {300, 50}};
  // With nothing in the way it goes above. The next two lines block one side after the other:
  // above, then below and right as well, until only the left remains.
  EXPECT_EQ(PlaceBeside(die, {480, 220}, room, {}).direction, Vec2(0, 1));
  EXPECT_EQ(PlaceBeside(die, {480, 220}, room, {{behind}}).direction, Vec2(0, -1));
  EXPECT_EQ(PlaceBeside(die, {480, 220}, room, {{behind}, {before}, {right}}).direction, Vec2(-1, 0));
  // With a panel to the right and a die to the left there is room above, further to the left.
  const Area panel{{100, -540}, {960, 540}}, left{{-300, -50}, {-200, 50}};
  // Centred above the die it would reach from -240 to 240 and cover the panel, which begins at
  // 100. So its middle has to move to -140 or further left.
  const Vec2 center = PlaceBeside(die, {480, 220}, room, {{panel}, {left}}).center;
  const Area tooltip{center - Vec2(240, 110), center + Vec2(240, 110)};
  for (const Area& other : {die, panel, left}) EXPECT_FALSE(Overlap(tooltip, other)) << center.x << ", " << center.y;
}

TEST(TooltipPlace, HidesWhatMattersLeastWhereNothingIsFree) {
  const Area room{{-960, -540}, {960, 540}}, die{{-50, -50}, {50, 50}};
  // Together these leave only a band of 120 around the die, too low for a tooltip of 220, so one
  // of them must be covered.
  const Area above{{-960, 60}, {960, 540}}, below{{-960, -540}, {960, -60}};
  // Its middle stays away from the weightier one by half its height.
  EXPECT_GE(PlaceBeside(die, {480, 220}, room, {{above, 10}, {below, 64}}).center.y, below.max.y + 110);
  // The weights are swapped, and so is the side: the area above begins at 60, so the middle may be
  // at -50 at most.
  EXPECT_LE(PlaceBeside(die, {480, 220}, room, {{above, 64}, {below, 10}}).center.y, above.min.y - 110);
}

struct TooltipTest : testing::Test {
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  Widget& left = AddWidget(canvas, "Left", Place::At({0, 0}, {100, 100}, {100, 50}));
  Widget& right = AddWidget(canvas, "Right", Place::At({0, 0}, {500, 100}, {100, 50}));
  // Away from both widgets, so moving here means leaving them.
  const Vec2 nowhere{1000, 900};

  // Only queues the move. It takes a frame, and so a Wait, before the tooltips can follow.
  void PointAt(Vec2 screen) { Input::Current().Add({Feed::Kind::Move, "", screen}); }
  void PointAt(const Widget& widget) { PointAt(widget.ToScreen(Vec2(0))); }
  void Wait(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.01f) world.RunFrame(0.01f);
  }
};

TEST_F(TooltipTest, OpenForWhatAppearsUnderARestingPointerOnlyWhenItMoves) {
  AddTooltip(left, "Left text");
  left.GetObject().SetActive(false);
  // The pointer is there first and the widget appears under it. That alone must not open anything;
  // the small move further down does.
  PointAt(left);
  Wait(0.1f);
  left.GetObject().SetActive(true);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  PointAt(left.ToScreen({10, 0}));
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Left text"));
  PointAt(nowhere);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, OpenAfterAMomentAndLeaveWithThePointer) {
  AddTooltip(left, "Left text");
  AddTooltip(right, "Right text");
  PointAt(left);
  // Too short for the first tooltip, which needs a rest of more than 0.15 s and is there after 0.3
  // s.
  Wait(0.15f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  Wait(0.15f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Left text"));
  // The next one of its kind comes at once.
  PointAt(right);
  // Far less than the first one had to wait, because a tooltip was open just before.
  Wait(0.05f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Right text"));
  PointAt(nowhere);
  Wait(0.3f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  // Nothing comes late for a pointer that only passed by.
  PointAt(left);
  Wait(0.1f);
  PointAt(nowhere);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, StayWhileThePointerComesBack) {
  AddTooltip(left, "Left text");
  PointAt(left);
  Wait(1);
  PointAt(nowhere);
  // Gone for only three frames, which must not close the tooltip for good.
  Wait(0.03f);
  PointAt(left);
  Wait(1);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Left text"));
}

TEST_F(TooltipTest, OfARowComeBackWhenThePointerLeavesItsNumber) {
  // A child of the row, so the pointer on the number is on the row as well. The inner one wins,
  // and the row has its turn when the pointer is beside the number.
  auto& number = AddWidget(left, "Number", Place::At({0, 0.5f}, {0, 0}, {30, 50}));
  AddTooltip(left, "Row");
  AddTooltip(number, "Number");
  PointAt(number);
  Wait(0.3f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Number"));
  PointAt(left.ToScreen({60, 25}));
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Row"));
  // A row that has nothing to say.
  PointAt(number);
  Wait(0.3f);
  // An empty text means no tooltip, but the number's must still close.
  AddTooltip(left, "");
  PointAt(left.ToScreen({60, 25}));
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, GoAtOnceWithTheirSubject) {
  AddTooltip(left, "Left text");
  // Hiding comes first, because the loop needs the widget again. After Destroy nothing may touch
  // it any more.
  for (auto end : {+[](Object& object) { object.SetActive(false); }, +[](Object& object) { object.Destroy(); }}) {
    left.GetObject().SetActive(true);
    PointAt(left);
    Wait(0.25f);
    EXPECT_THAT(VisibleTexts(), ElementsAre("Left text"));
    end(left.GetObject());
    // A single frame, so there is no time to fade out.
    world.RunFrame(0.01f);
    EXPECT_THAT(VisibleTexts(), IsEmpty());
    PointAt(nowhere);
    Wait(0.5f);
  }
}

TEST_F(TooltipTest, ShowAChangedTextWhileTheGameStandsStill) {
  auto& tooltip = AddTooltip(left, "Old");
  // The tooltip has to open and close although no game time passes.
  world.SetTimeScale(0);
  PointAt(left);
  Wait(0.3f);
  tooltip.SetTooltipText("New");
  // No frame runs between the change and this check, so the new text must be in place at once.
  EXPECT_THAT(VisibleTexts(), ElementsAre("New"));
  tooltip.SetTooltipText("");
  Wait(0.3f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, OfAFacesKindGoWithIt) {
  auto& kind = AddWidget<CategoryIconTooltip>(left, "Kind", Place::Fill());
  kind.SetCategory(EffectCategory::Synergy);
  // Taking the kind away must take back the tooltip that the line before has set.
  kind.SetCategory(EffectCategory::None);
  PointAt(left);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, LetClicksThrough) {
  left.SetPointerTarget(true);
  int clicks = 0;
  left.OnClick.Subscribe(&left, [&] { ++clicks; });
  TooltipManager::Instance().Show(TextTooltip("A text over the control"), nullptr, 0);
  // The item drawn last lies on top. The check below makes sure that it is the tooltip's text and
  // not the control.
  Widget* text = Interface::Current().Items().back().widget;
  ASSERT_EQ(text->GetObject().name, "Text");
  // Puts the control right under the text, so the click hits both and has to pass through the
  // upper one.
  left.MoveToScreen(text->ToScreen(Vec2(0)));
  Input::Current().Add({Feed::Kind::Press, "<Mouse>/leftButton", text->ToScreen(Vec2(0))});
  Input::Current().Add({Feed::Kind::Release, "<Mouse>/leftButton", text->ToScreen(Vec2(0))});
  Wait(0.05f);
  EXPECT_EQ(clicks, 1);
}

TEST_F(TooltipTest, OfAButtonLeaveWithItsClickUnlessTheyAreTheWholeAnswer) {
  const Button& button =
      AddButton(canvas, "Button", Place::At({0, 0}, {100, 300}, {100, 50}), Look::ButtonKind::Plain, "");
  SimpleTooltip& tooltip = AddTooltip(button, "Button's text");
  const Vec2 point = button.ToScreen(Vec2(0));
  const auto click = [&] {
    for (const Feed::Kind kind : {Feed::Kind::Press, Feed::Kind::Release})
      Input::Current().Add({kind, "<Mouse>/leftButton", point});
    // Long enough for a tooltip that would wrongly come back under the resting pointer.
    Wait(0.5f);
  };
  PointAt(button);
  Wait(0.5f);
  click();
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  // Now the tooltip is all that a click brings. It is closed at this point, so the first click
  // must open it and the second must not close it.
  tooltip.answersClicks = true;
  for (int clicks = 0; clicks < 2; ++clicks) {
    click();
    EXPECT_THAT(VisibleTexts(), ElementsAre("Button's text"));
  }
}

TEST_F(TooltipTest, OfFacesOpenOnAClickWhereThePlayerWantsIt) {
  DiceFaceData face;
  face.title = "Lens";
  left.GetObject().Add<SimpleTooltip>().SetFaceData(&face);
  // Resting on the widget no longer opens a face's tooltip; a click opens it and the next one
  // closes it.
  GameSettings::Instance().SetTooltipClickMode(true);
  PointAt(left);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  EXPECT_EQ(ClickControl("Left"), "");
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), testing::Contains("Lens"));
  EXPECT_EQ(ClickControl("Left"), "");
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
  // Set back, so that no later test inherits the click mode.
  GameSettings::Instance().SetTooltipClickMode(false);
}

TEST_F(TooltipTest, OfNamesInATextShowTheFace) {
  auto& label = AddWidget<Label>(left, "Rule", Place::Fill(), "<link=\"Lens\">Lens</link>");
  label.GetObject().Add<FaceNameTooltipHandler>();
  PointAt(label);
  Wait(0.3f);
  // The label itself shows only the name, so this word can come only from the tooltip of the face.
  EXPECT_THAT(VisibleTexts(), testing::Contains("MULTIPLIER"));
  PointAt(nowhere);
  Wait(0.05f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Lens"));
}

TEST_F(TooltipTest, OfNamesInATextOpenOnAClickWhereThePlayerWantsItAndBuyNothing) {
  int purchases = 0;
  left.SetPointerTarget(true);
  // Stands for a shop entry whose text names a face: a click on the name must not buy the entry
  // too.
  left.OnClick.Subscribe(&left, [&] { ++purchases; });
  auto& label = AddWidget<Label>(left, "Rule", Place::Fill(), "<link=\"Lens\">Lens</link> and more");
  label.GetObject().Add<FaceNameTooltipHandler>();
  GameSettings::Instance().SetTooltipClickMode(true);
  auto click = [&](Vec2 place) {
    Input::Current().Add({Feed::Kind::Press, "<Mouse>/leftButton", place});
    Input::Current().Add({Feed::Kind::Release, "<Mouse>/leftButton", place});
    Wait(0.5f);
  };
  // Near the left end of the label, where the name stands.
  const Vec2 name = label.ToScreen(label.LowerLeft() + Vec2(10, 25));
  PointAt(name);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Lens and more"));
  click(name);
  EXPECT_THAT(VisibleTexts(), testing::Contains("MULTIPLIER"));
  click(name);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Lens and more"));
  click(name);
  // A click elsewhere closes it as well.
  click(nowhere);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Lens and more"));
  EXPECT_EQ(purchases, 0);
  // Further right lie the words after the name, which belong to the row, so this click goes
  // through and buys.
  click(label.ToScreen(label.LowerLeft() + Vec2(95, 25)));
  EXPECT_EQ(purchases, 1);
  GameSettings::Instance().SetTooltipClickMode(false);
}

TEST_F(TooltipTest, OfNamesInATextStayBelowWhatCoversThem) {
  auto& label = AddWidget<Label>(left, "Rule", Place::Fill(), "<link=\"Lens\">Lens</link>");
  label.GetObject().Add<FaceNameTooltipHandler>();
  // Added after the label and as large as the canvas, so it covers the name. The pointer over it
  // must not reach the link, though the label's own text still counts as visible.
  AddWidget<Image>(canvas, "Screen", Place::Fill());
  PointAt(label);
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Lens"));
}

TEST_F(TooltipTest, ThatNameFacesCanBeEnteredAndCoverWhatLiesBelow) {
  Image& below = AddWidget<Image>(canvas, "Below", Place::Fill());
  // Fills the canvas and was added last, so it would cover the left widget without the lower
  // order.
  below.SetOrder(-1);
  int clicks = 0;
  below.OnClick.Subscribe(&below, [&] { ++clicks; });
  left.GetObject().Add<SimpleTooltip>().SetContent({.fill = [](Widget& panel) {
    AddWidget<Label>(panel, "Rule", Place{}, "<link=\"Lens\">Lens</link>").GetObject().Add<FaceNameTooltipHandler>();
  }});
  PointAt(left);
  Wait(0.5f);
  // The tooltip must outlast this short way outside, or nobody could reach the name in it.
  PointAt(nowhere);
  Wait(0.2f);
  Widget* name = FindOnScreen("Lens");
  ASSERT_TRUE(name);
  PointAt(name->ToScreen((name->LowerLeft() + name->UpperRight()) / 2.0f));
  Wait(1);
  EXPECT_THAT(VisibleTexts(), testing::Contains("MULTIPLIER"));
  EXPECT_EQ(ClickControl("Below"), "");
  Input::Current().Add({Feed::Kind::Press, "<Mouse>/leftButton", Input::Current().PointerPosition()});
  Wait(0.05f);
  EXPECT_EQ(clicks, 1);
}

TEST_F(TooltipTest, OfANameGoWithTheTooltipThatNamesIt) {
  left.GetObject().Add<SimpleTooltip>().SetContent({.fill = [](Widget& panel) {
    AddWidget<Label>(panel, "Rule", Place{}, "<link=\"Lens\">Lens</link>").GetObject().Add<FaceNameTooltipHandler>();
  }});
  PointAt(left);
  Wait(0.5f);
  // LinksOf gives the place of a name inside the label, so the pointer meets the name and not just
  // the text.
  PointAt(LinksOf(*dynamic_cast<Label*>(FindOnScreen("Lens"))).at("Lens"));
  Wait(0.5f);
  EXPECT_THAT(VisibleTexts(), testing::Contains("MULTIPLIER"));
  // Two tooltips hang on this widget: its own, and that of the name inside it. Both must go with
  // it.
  left.GetObject().Destroy();
  Wait(0.05f);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, LetThePointerThroughUnlessItIsOnTheWayToAName) {
  // A panel over the right widget, with a name at its far end.
  left.GetObject().Add<SimpleTooltip>().SetContent({.fill = [](Widget& panel) {
    AddWidget<Label>(panel, "Rule", Place{}, "As much as another <link=\"Lens\">Lens</link>")
        .GetObject()
        .Add<FaceNameTooltipHandler>();
  }});
  AddTooltip(right, "Right text");
  // Looks for a part of the text that only the first tooltip has.
  auto names = [] { return testing::Contains(testing::HasSubstr("another")); };
  PointAt(left);
  Wait(0.5f);
  const Widget* rule = FindOnScreen("As much as another Lens");
  ASSERT_TRUE(rule);
  const Vec2 start = rule->ToScreen(rule->LowerLeft() + Vec2(10, 10));
  // Lies under the way to the name, so the pointer crosses a widget with a tooltip of its own.
  right.MoveToScreen(start + Vec2(20, 0));
  PointAt(start);
  // On and on towards the name, over what lies below.
  for (int step = 1; step <= 20; ++step) {
    PointAt(start + Vec2(3 * step, 0));
    // Twenty such steps last 0.6 s, longer than the other tooltip would need to open. Only the
    // steady move towards the name keeps it back.
    Wait(0.03f);
  }
  EXPECT_THAT(VisibleTexts(), names());
  Wait(0.3f);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Right text")) << "who stops means what he has stopped on";
}

TEST_F(TooltipTest, LeaveWhileTheNextOneStillWaitsForTheWayToAName) {
  left.GetObject().Add<SimpleTooltip>().SetContent({.fill = [](Widget& panel) {
    AddWidget<Label>(panel, "Rule", Place{}, "As much as another <link=\"Lens\">Lens</link>")
        .GetObject()
        .Add<FaceNameTooltipHandler>();
  }});
  PointAt(left);
  Wait(0.5f);
  const Widget* rule = FindOnScreen("As much as another Lens");
  ASSERT_TRUE(rule);
  const Vec2 start = rule->ToScreen(rule->LowerLeft() + Vec2(10, 10));
  // Five steps towards the name keep the first tooltip open and make a next one wait.
  for (int step = 0; step < 5; ++step) {
    PointAt(start + Vec2(10 * step, 0));
    Wait(0.03f);
  }
  auto& manager = TooltipManager::Instance();
  manager.ShowTextTooltip("Next", &right.GetObject());
  // Withdrawn before it could open. The manager must drop the waiting one and still close the
  // first when the pointer leaves.
  manager.HideTooltipOf(right.GetObject());
  PointAt(nowhere);
  Wait(1);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST_F(TooltipTest, OfAFaceExplainTheirCategoryWhereTheyCanBeEntered) {
  const DiceFaceData* face = DiceFaceDatabase::Instance().GetFaceByName("Lens");
  left.GetObject().Add<SimpleTooltip>().SetContent({.fill = [face](Widget& panel) {
    FaceInfoTooltip(face).fill(panel);
    // The name makes this a tooltip that can be entered, so the pointer can reach the icon of the
    // category.
    AddWidget<Label>(panel, "More", Place{}, "<link=\"Ace\">Ace</link>").GetObject().Add<FaceNameTooltipHandler>();
  }});
  PointAt(left);
  Wait(0.5f);
  const Widget* icon = FindOnScreen("Icon");
  ASSERT_TRUE(icon);
  PointAt(icon->ToScreen((icon->LowerLeft() + icon->UpperRight()) / 2.0f));
  Wait(1);
  // This text explains the category. The one below belongs to the face's own tooltip, which must
  // stay open under it.
  EXPECT_THAT(VisibleTexts(), testing::Contains(testing::StartsWith("Multiplier\n")));
  EXPECT_THAT(VisibleTexts(), testing::Contains("MULTIPLIER"));
  PointAt(nowhere);
  Wait(1);
  EXPECT_THAT(VisibleTexts(), IsEmpty());
}

TEST(RulesText, GivesAmountsTheirColours) {
  // Coins and multipliers get different colours, and the tags go around the bold ones. "When
  // selected" is bold too but no amount, so it stays as it is.
  EXPECT_EQ(ColorAmounts("<b>When selected</b>: <b>+$5</b> or <b>+0.5x multi</b>"),
            "<b>When selected</b>: <color=#FFD35C><b>+$5</b></color> or <color=#8FC7FF><b>+0.5x multi</b></color>");
  // Without a closing tag the end of the amount is unknown, so the text comes back unchanged.
  EXPECT_EQ(ColorAmounts("An open <b>$5"), "An open <b>$5");
}

}  // namespace
}  // namespace DiceGame
