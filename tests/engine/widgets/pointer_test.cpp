/*
 * Checks which widget gets the pointer, who hears of it, and which clicks come too soon or too
 * late to be meant. Most tests call the pointer directly, which takes effect at once. Those about
 * hasty clicks feed device events and let frames pass, because there it matters how long something
 * has been in its place. Handlers write to heard, and the expected lists also show what must stay
 * silent.
 */
#include "engine/widgets/pointer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/objects/destroy_children.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "tests/engine/widgets/screen_texts.h"

namespace Engine {
namespace {

using testing::ElementsAre;

struct PointerTest : testing::Test {
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  Pointer& pointer = Pointer::Current();
  std::vector<std::string> heard;

  Image& Panel(const Widget& parent, std::string name, Vec2 lowerLeft, Vec2 size) {
    return AddWidget<Image>(parent, std::move(name), Place::At({0, 0}, lowerLeft, size));
  }
  Button& ButtonIn(const Widget& parent, std::string text, Vec2 lowerLeft = {0, 0}) {
    Button& button = AddButton(parent, text, Place::At({0, 0}, lowerLeft, {100, 50}), Look::ButtonKind::Plain, text);
    // Copies the text into the handler, since the parameter is gone when the click comes.
    button.OnClick.Subscribe(&canvas, [this, text] { heard.push_back(text); });
    return button;
  }
  void ListenTo(Widget& widget) {
    std::string name = widget.GetObject().name;
    widget.OnEnter.Subscribe(&canvas, [this, name] { heard.push_back("enter " + name); });
    widget.OnExit.Subscribe(&canvas, [this, name] { heard.push_back("exit " + name); });
  }
  // With a hand that comes from elsewhere.
  bool ClickAt(Vec2 point) {
    // Goes off the screen first, so that moving to the same point twice still counts as coming
    // there anew. The result tells whether the interface took the press.
    pointer.MoveTo(Vec2(-1));
    pointer.MoveTo(point);
    bool isTaken = pointer.Press();
    pointer.Release();
    return isTaken;
  }
  // With a hand that rests, or a finger.
  void ClickAfter(float seconds, const char* device = "<Mouse>/leftButton", Vec2 place = {50, 25}) {
    // Time passes in steps of 0.05 seconds, as it does for a player who watches; with zero seconds
    // no frame runs before the click. Press and release are then fed together, with the place
    // where they happen.
    for (float waited = 0; waited < seconds; waited += 0.05f) world.RunFrame(0.05f);
    for (const auto kind : {Feed::Kind::Press, Feed::Kind::Release}) Input::Current().Add({kind, device, place});
    world.RunFrame(0.01f);
    world.RunFrame(0.01f);
  }
};

constexpr const char* Devices[] = {"<Mouse>/leftButton", "<Touchscreen>/primaryTouch/tap", "<Gamepad>/buttonSouth"};

TEST_F(PointerTest, TheLaterSiblingLiesOnTop) {
  ButtonIn(canvas, "below");
  Button& above = ButtonIn(canvas, "above");
  EXPECT_TRUE(ClickAt({50, 25}));
  // The order outweighs the place among siblings: -1 puts the later button below, and 1 puts it on
  // top again.
  above.SetOrder(-1);
  ClickAt({50, 25});
  above.SetOrder(1);
  ClickAt({50, 25});
  EXPECT_THAT(heard, ElementsAre("above", "below", "above"));
}

TEST_F(PointerTest, WhatAppearsUnderAnEnteringPointerGetsTheNextClick) {
  // The new button is made while the pointer is entering the old one, in the same place and above
  // it. The press must look again at what lies on top, although the pointer hasn't moved since.
  ButtonIn(canvas, "below").OnEnter.Subscribe(&canvas, [this] { ButtonIn(canvas, "new"); });
  pointer.MoveTo({50, 25});
  pointer.Press();
  pointer.Release();
  EXPECT_THAT(heard, ElementsAre("new"));
}

TEST_F(PointerTest, OnlyTargetsKeepThePointerFromTheTable) {
  AddWidget<Label>(canvas, "Label", Place::At({0, 0}, {0, 0}, {100, 100}), "text");
  Image& panel = Panel(canvas, "Panel", {200, 0}, {100, 100});
  // False means that the press went through to whatever lies behind the interface. A label alone
  // doesn't hold it, an image does until it is switched off as a target.
  EXPECT_FALSE(ClickAt({50, 50}));
  EXPECT_TRUE(ClickAt({250, 50}));
  panel.SetPointerTarget(false);
  EXPECT_FALSE(ClickAt({250, 50}));
}

TEST_F(PointerTest, AButtonThatDoesntReactStillCoversWhatLiesBelow) {
  ButtonIn(canvas, "below");
  Widget& group = AddWidget(canvas, "Group", Place::Fill());
  Button& above = ButtonIn(group, "above");
  above.SetInteractable(false);
  EXPECT_TRUE(ClickAt({50, 25}));
  above.SetInteractable(true);
  // Switching off the group must act like switching off the button itself: the press is taken and
  // nobody hears a click.
  group.SetReacts(false);
  EXPECT_TRUE(ClickAt({50, 25}));
  EXPECT_THAT(heard, ElementsAre());
}

TEST_F(PointerTest, AnInvisibleGroupTakesThePointerUnlessSwitchedOff) {
  ButtonIn(canvas, "below");
  Widget& group = AddWidget(canvas, "Group", Place::Fill());
  ButtonIn(group, "above");
  // Opacity alone doesn't let the pointer through, so this first click still goes to "above".
  group.SetOpacity(0);
  ClickAt({50, 25});
  group.SetTakesPointer(false);
  ClickAt({50, 25});
  EXPECT_THAT(heard, ElementsAre("above", "below"));
}

TEST_F(PointerTest, EnterAndExitReachTheParentsThatTheWidgetsDontShare) {
  Image& panel = Panel(canvas, "panel", {0, 0}, {300, 100});
  Image& left = Panel(panel, "left", {0, 0}, {100, 100});
  Image& right = Panel(panel, "right", {200, 0}, {100, 100});
  for (Widget* widget : {&panel, &left, &right}) ListenTo(*widget);
  pointer.MoveTo({50, 50});
  pointer.MoveTo({250, 50});
  pointer.Leave();
  // The panel holds both images, so going from left to right neither leaves nor enters it.
  // Entering goes from the outside inwards, leaving from the inside outwards.
  EXPECT_THAT(heard, ElementsAre("enter panel", "enter left", "exit left", "enter right", "exit right", "exit panel"));
}

TEST_F(PointerTest, AClickGoesToTheNearestHandlerUpwards) {
  Image& card = Panel(canvas, "card", {0, 0}, {300, 300});
  card.OnClick.Subscribe(&canvas, [this] { heard.push_back("card"); });
  Panel(card, "icon", {200, 200}, {50, 50});
  // The icon has no handler, so its click rises to the card. The button has one but doesn't react,
  // and its click must not rise past it; that is why "card" is heard once and not twice.
  ButtonIn(card, "buy").SetInteractable(false);
  ClickAt({220, 220});
  ClickAt({50, 25});
  EXPECT_THAT(heard, ElementsAre("card"));
}

TEST_F(PointerTest, LettingGoElsewhereIsNoClick) {
  ButtonIn(canvas, "one");
  ButtonIn(canvas, "two", {200, 0});
  pointer.MoveTo({50, 25});
  pointer.Press();
  pointer.MoveTo({250, 25});
  pointer.Release();
  EXPECT_THAT(heard, ElementsAre());
}

TEST_F(PointerTest, AHandlerMayDestroyWhatWasClicked) {
  Button& button = ButtonIn(canvas, "gone");
  // Destroys the canvas with the button while the button's own click is still being handled. After
  // the next frame a press finds nothing there.
  button.OnClick.Subscribe(&canvas, [&] { canvas.GetObject().Destroy(); });
  ClickAt({50, 25});
  world.RunFrame(0.1f);
  EXPECT_FALSE(ClickAt({50, 25}));
}

TEST_F(PointerTest, APanelThatOpensUnderTheRestingPointerIsEntered) {
  Image& panel = Panel(canvas, "panel", {0, 0}, {100, 100});
  ListenTo(panel);
  panel.GetObject().SetActive(false);
  // The pointer is moved this once. When the panel opens later, a frame has to find out by itself
  // what lies under it.
  Input::Current().Add({.kind = Feed::Kind::Move, .position = {50, 50}});
  world.RunFrame(0.1f);
  EXPECT_FALSE(pointer.IsOverInterface());
  panel.GetObject().SetActive(true);
  world.RunFrame(0.1f);
  EXPECT_TRUE(pointer.IsOverInterface());
  EXPECT_THAT(heard, ElementsAre("enter panel"));
}

// The first button leaves its place to the second.
TEST_F(PointerTest, AClickThatComesTooSoonIsntForWhatHasJustComeThere) {
  for (const char* device : Devices) {
    Button& first = ButtonIn(canvas, "first");
    first.OnClick.Subscribe(&canvas, [&] {
      // From here on "second" lies where the pointer already rests.
      first.GetObject().SetActive(false);
      ButtonIn(canvas, "second");
    });
    ClickAfter(0.6f, device);
    EXPECT_THAT(heard, ElementsAre("first"));
    // A hand isn't quite still, and a screen that takes long to make isn't seen meanwhile.
    ClickAfter(0.2f, device, {52, 26});
    // A single frame of three seconds doesn't count as three seconds in which the player could
    // look, so the click after it is refused as well.
    world.RunFrame(3);
    ClickAfter(0, device);
    EXPECT_THAT(heard, ElementsAre("first"));
    // Now 0.6 seconds have passed in short frames, and the click counts.
    ClickAfter(0.6f, device);
    EXPECT_THAT(heard, ElementsAre("first", "second"));
    heard.clear();
    // Clears the canvas, so the next device doesn't meet the buttons of this one.
    DestroyChildren(canvas.GetObject());
  }
}

// Nobody has pressed anything: the hand was still on its way to what has gone.
TEST_F(PointerTest, AClickThatComesTooLateIsntForTheNextOneEither) {
  Button& first = ButtonIn(canvas, "first");
  Input::Current().Add({.position = {50, 25}});
  world.RunFrame(1);
  first.GetObject().SetActive(false);
  world.RunFrame(0.05f);
  ButtonIn(canvas, "second");
  // The wait is longer than the 0.6 seconds that suffice elsewhere, yet this click is dropped
  // because it was meant for "first". The one after it is heard.
  ClickAfter(0.8f);
  EXPECT_THAT(heard, ElementsAre());
  ClickAfter(0.8f);
  EXPECT_THAT(heard, ElementsAre("second"));
}

TEST_F(PointerTest, WhoClicksOnAndOnMustPauseBeforeWhatHasComeMeanwhileAnswers) {
  for (const char* device : Devices) {
    ClickAfter(0.6f, device);
    ButtonIn(canvas, "new");
    // Nine clicks, 0.4 seconds apart, take more than three seconds together, but each comes too
    // soon after the one before. Waiting since the button appeared isn't enough; there has to be a
    // pause.
    for (int click = 0; click < 9; ++click) ClickAfter(0.4f, device);
    EXPECT_THAT(heard, ElementsAre());
    // Then as fast as he likes.
    for (const float pause : {0.6f, 0.1f, 0.1f}) ClickAfter(pause, device);
    EXPECT_THAT(heard, ElementsAre("new", "new", "new"));
    heard.clear();
    DestroyChildren(canvas.GetObject());
  }
}

// He sees what has come, presses a moment too soon, and once more: through all screens that follow each other.
TEST_F(PointerTest, WhoIsOnlyQuickIsHeardTheSecondTime) {
  for (const char* device : Devices) {
    ClickAfter(1, device);
    // One second without a click, so that the first screen doesn't come in the midst of clicking.
    for (int frame = 0; frame < 20; ++frame) world.RunFrame(0.05f);
    Button* next = &ButtonIn(canvas, "next");
    for (int screen = 1; screen <= 3; ++screen) {
      // The first click on a screen, after 0.4 seconds, is refused. The second comes 0.45 seconds
      // later, which is still less than 0.6, and is heard.
      ClickAfter(0.4f, device);
      EXPECT_THAT(heard, ElementsAre());
      ClickAfter(0.45f, device);
      EXPECT_THAT(heard, ElementsAre("next"));
      heard.clear();
      next->GetObject().SetActive(false);
      next = &ButtonIn(canvas, "next");
    }
    DestroyChildren(canvas.GetObject());
  }
}

TEST_F(PointerTest, ScenariosReadAndClickWhatAPlayerCould) {
  ButtonIn(canvas, "Continue");
  AddWidget<Label>(canvas, "Label", Place{}, "<b>3</b> rounds");
  Widget& hidden = AddWidget<Label>(canvas, "Hidden", Place{}, "hidden");
  hidden.SetOpacity(0);
  EXPECT_THAT(VisibleTexts(), ElementsAre("Continue", "3 rounds"));
  // An empty string means that the click was made; otherwise it is the reason why not.
  EXPECT_EQ(ClickControl("Continue"), "");
  EXPECT_THAT(heard, ElementsAre("Continue"));

  EXPECT_NE(ClickControl("Stop"), "");
  // Covers the whole screen and takes the pointer, so the error has to name it.
  Panel(canvas, "Curtain", {0, 0}, {1920, 1080});
  EXPECT_THAT(ClickControl("Continue"), testing::HasSubstr("Curtain"));
}

TEST_F(PointerTest, FindsTheLinkInALabel) {
  Label& label =
      AddWidget<Label>(canvas, "Label", Place::At({0, 0}, {100, 100}, {400, 100}), "see <link=\"Lens\">Lens</link>");
  label.SetStyle({.size = 40, .align = Align::Right});
  // The label reaches from 100 to 500 and its text ends at the right edge, so 490 is within
  // "Lens". The next point is above the letters, the last one far to the left of them.
  EXPECT_EQ(label.LinkAt({490, 150}), "Lens");
  EXPECT_EQ(label.LinkAt({490, 195}), "");
  EXPECT_EQ(label.LinkAt({200, 150}), "");
}

}  // namespace
}  // namespace Engine
