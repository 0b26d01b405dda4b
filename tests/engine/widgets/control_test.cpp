/*
 * Works lists, sliders, drop-downs and text fields as a player would and compares what they
 * report. Pointer moves are called directly and take effect at once, while keys and typed text are
 * fed to Input and need a frame to arrive. Handlers write to heard, so its order is the order of
 * events. Positions are in a screen whose y grows upwards.
 */
#include <gmock/gmock.h>

#include "engine/input/clipboard.h"
#include "engine/input/input.h"
#include "engine/widgets/build.h"
#include "engine/widgets/drop_down.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/text_field.h"
#include "engine/widgets/widget_tweens.h"

namespace Engine {
namespace {

using testing::ElementsAre;

struct ControlTest : testing::Test {
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  Pointer& pointer = Pointer::Current();
  std::vector<std::string> heard;

  // The first point is visited before the press and again after it, so a list of one point is a
  // plain click.
  void DragAlong(std::vector<Vec2> points) {
    pointer.MoveTo(points.front());
    pointer.Press();
    for (Vec2 point : points) pointer.MoveTo(point);
    pointer.Release();
  }
  // Three rows of 100 in a room of 200.
  ScrollView& AddList() {
    // The list reaches from y 300 to 500. At rest "one" fills 400 to 500, "two" 300 to 400, and
    // "three" lies below the edge. Three rows less the room leave 300 - 200 = 100 to scroll.
    auto& list = AddWidget<ScrollView>(canvas, "List", Place::At({0, 0}, {0, 300}, {300, 200}),
                                       Layout{.kind = Layout::Kind::Column, .stretches = true});
    for (const char* name : {"one", "two", "three"}) {
      Button& row = AddButton(list, name, Place{.size = {100, 100}}, Look::ButtonKind::Plain, name);
      row.OnClick.Subscribe(&row, [this, name] { heard.push_back(name); });
    }
    return list;
  }
};

TEST_F(ControlTest, ADragBeginsAfterAFewPixelsAndIsNoClick) {
  struct Card final : Widget {
    explicit Card(std::vector<std::string>& heard) : heard(heard) {}
    Grip GripAt(Vec2) const override { return Grip::AfterSomeWay; }
    void DragTo(const Drag& drag) override {
      // Writes the moment as a number: in the expected list below, 0 is the beginning, 1 a move
      // and 2 the end.
      heard.push_back(fmt::format("{} {}", static_cast<int>(drag.moment), drag.at.x));
    }
    std::vector<std::string>& heard;
  };
  auto& card = AddWidget<Card>(canvas, "Card", Place::At({0, 0}, {0, 0}, {200, 200}), heard);
  card.SetPointerTarget(true);
  card.OnClick.Subscribe(&card, [this] { heard.push_back("click"); });
  DragAlong({{100, 100}, {103, 100}});
  // Three pixels are still a click, as in the drag before. At 120 the drag begins and also reports
  // its first move, both with the place reached and not with the place of the press. The release
  // repeats 900 and brings no click.
  DragAlong({{100, 100}, {103, 100}, {120, 100}, {900, 100}});
  EXPECT_THAT(heard, ElementsAre("click", "0 120", "1 120", "1 900", "2 900"));
}

TEST_F(ControlTest, AListIsMovedByHandByTheWheelAndByItsBar) {
  ScrollView& list = AddList();
  EXPECT_EQ(list.LastPosition(), 100);
  // The hand goes up by 60 and the rows go with it. It started on a button, yet no row may hear a
  // click.
  DragAlong({{100, 350}, {100, 410}});
  EXPECT_EQ(list.Position(), 60);
  // At x 295 the hand holds the bar at the right edge. Pulled far below the list, it stops at the
  // last position, 100.
  DragAlong({{295, 490}, {295, 400}, {295, 100}});
  EXPECT_EQ(list.Position(), 100);
  pointer.MoveTo({100, 400});
  EXPECT_TRUE(pointer.TurnWheel(5));
  // The wheel moves the list over several frames, so the end is read after 0.4 seconds.
  for (int frame = 0; frame < 20; ++frame) world.RunFrame(0.02f);
  EXPECT_EQ(list.Position(), 0);
  EXPECT_THAT(heard, ElementsAre());
}

TEST_F(ControlTest, WhatIsClippedAwayIsNeitherClickedNorDrawn) {
  AddList();
  // Here "three" would lie if the list didn't clip it.
  DragAlong({{100, 250}});
  EXPECT_FALSE(pointer.IsOverInterface());
  DragAlong({{100, 350}});
  EXPECT_THAT(heard, ElementsAre("two"));
  // A quad may begin below the list if it carries a clip that cuts it off at 300.
  for (const Quad& quad : Interface::Current().Quads())
    EXPECT_TRUE(quad.corners[0].y >= 300 || (quad.clip && quad.clip->y >= 300));
}

TEST_F(ControlTest, AListWhoseRowsGoStaysInSight) {
  ScrollView& list = AddList();
  // Scrolled to the end, the first row's upper edge is at 600. With two rows left there is nothing
  // to scroll, so it must come back to 500.
  list.ScrollTo(100);
  Widget& first = *list.GetObject().Children()[0]->Get<Widget>();
  list.GetObject().Children()[2]->Destroy();
  world.RunFrame(0.01f);
  EXPECT_EQ(first.ToScreen(first.UpperRight()).y, 500);
}

TEST_F(ControlTest, ASliderFollowsThePointerAndOnlyTellsOfChanges) {
  auto& slider = AddWidget<Slider>(canvas, "Slider", Place::At({0, 0}, {0, 0}, {244, 50}), 0.0f, 10.0f, 1.0f);
  slider.OnChanged.Subscribe(&slider, [this](float value) { heard.push_back(fmt::format("{}", value)); });
  // Set by code, this value isn't reported: heard begins with 7.
  slider.SetValue(5);
  // 7.2 snaps to 7, which is no change and isn't told. The last point lies far beyond the right
  // end and gives the highest value, 10.
  DragAlong({slider.PointFor(7), slider.PointFor(7.2f), {900, 500}});
  EXPECT_THAT(heard, ElementsAre("7", "10"));
  slider.SetInteractable(false);
  DragAlong({slider.PointFor(1)});
  EXPECT_EQ(slider.Value(), 10);
}

TEST_F(ControlTest, AnOpenDropDownClosesOnEscapeAndOnAClickBeside) {
  DropDown& options = AddDropDown(canvas, "Options", Place::At({0, 1}, {0, 0}, {300, 70}), {"a", "b"});
  Vec2 button = options.ToScreen((options.LowerLeft() + options.UpperRight()) / 2.0f);
  DragAlong({button});
  EXPECT_TRUE(options.IsOpen());
  DragAlong({{1500, 200}});
  EXPECT_FALSE(options.IsOpen());
  DragAlong({button});
  Input::Current().Add({Feed::Kind::Press, "<Keyboard>/escape"});
  world.RunFrame(0.01f);
  EXPECT_FALSE(options.IsOpen());
  // Neither way of closing has changed the choice.
  EXPECT_EQ(options.Chosen(), 0);
}

struct TextFieldTest : ControlTest {
  TextField* field = nullptr;

  // The field has the focus from here on, so Type reaches it; field is null until a test has
  // called this.
  void AddField(TextField::Lines lines = TextField::Lines::One) {
    field = &AddWidget<TextField>(canvas, "Field", Place::At({0, 0}, {0, 0}, {400, 300}), "", lines);
    field->Focus();
  }
  // Runs a frame for each event, so a key has done its work before the next one comes.
  void Do(Feed::Kind kind, const std::string& key) {
    Input::Current().Add({kind, "<Keyboard>/" + key});
    world.RunFrame(0.01f);
  }
  // Words are keys, "+shift" holds one and "-shift" lets it go; what stands in quotes is written.
  void Type(const std::string& keys) {
    // Splits at spaces, so a quoted text can't contain one. For 'abc' with its quotes, five
    // characters, substr(1, 3) leaves abc.
    std::istringstream words(keys);
    for (std::string word; words >> word;) {
      if (word[0] == '\'') {
        Input::Current().Add({.kind = Feed::Kind::Text, .text = word.substr(1, word.size() - 2)});
        world.RunFrame(0.01f);
      } else if (word[0] == '+' || word[0] == '-') {
        Do(word[0] == '+' ? Feed::Kind::Press : Feed::Kind::Release, word.substr(1));
      } else {
        Do(Feed::Kind::Press, word);
        Do(Feed::Kind::Release, word);
      }
    }
  }
};

TEST_F(TextFieldTest, IsEditedAsEverywhere) {
  // The thumb with its skin tone is two code points but one letter, so two backspaces take it and
  // the ñ. An arrow key with a selection goes to the selection's edge: after selecting all of abc,
  // right and x give abcx. The case of sixteen letters is cut at the twelve allowed below.
  const std::pair<const char*, const char*> cases[] = {
      {"'abc' backspace", "ab"},
      {"'abc' home delete", "bc"},
      {"'abc' left 'x' end 'y'", "abxcy"},
      {"'añ👍🏽' backspace backspace", "a"},
      {"'abc' +leftShift left left -leftShift 'x'", "ax"},
      {"'abc' +leftShift home -leftShift delete", ""},
      {"'abc' +leftCtrl a c -leftCtrl end +leftCtrl v v -leftCtrl", "abcabcabc"},
      {"'abc' +leftShift left -leftShift +leftCtrl x -leftCtrl home +leftCtrl v -leftCtrl", "cab"},
      {"'abc' +leftShift home -leftShift right 'x'", "abcx"},
      {"'abcdefghijklmnop'", "abcdefghijkl"},
      {"backspace delete left right", ""},
  };
  AddField();
  field->SetMostLetters(12);
  for (auto [keys, expected] : cases) {
    field->SetText("");
    Type(keys);
    EXPECT_EQ(field->Text(), expected) << keys;
  }
}

TEST_F(TextFieldTest, TakesOnlyWhatCanBeRead) {
  AddField();
  // The tab and the escape character vanish, the line break becomes a space in a field of one
  // line, and the byte that isn't UTF-8 becomes the replacement character.
  world.Service<Clipboard>().set("a\tb\nc\x1b\xff");
  Type("+leftCtrl v -leftCtrl");
  EXPECT_EQ(field->Text(), "ab c\xEF\xBF\xBD");
}

TEST_F(TextFieldTest, HasLinesWhereItIsMeantTo) {
  AddField(TextField::Lines::Many);
  // Home and end belong to the line and not to the whole text, else both digits would stand after
  // "two".
  Type("'one' enter 'two' up end '1' down end '2'");
  EXPECT_EQ(field->Text(), "one1\ntwo2");
}

TEST_F(TextFieldTest, ADraftIsReplacedByWhatBecomesOfIt) {
  AddField();
  Type("'a'");
  // Each draft replaces the one before it, and none of them counts as the field's text yet.
  for (const char* draft : {"n", "ni"}) Input::Current().Add({.kind = Feed::Kind::Draft, .text = draft});
  // This one belongs to the draft.
  Type("backspace");
  EXPECT_EQ(field->Text(), "a");
  Type("'に'");
  EXPECT_EQ(field->Text(), "aに");
}

TEST_F(TextFieldTest, KeepsKeysFromTheGameUntilThePlayerClicksElsewhere) {
  InputAction restart({"<Keyboard>/x"}), close({"<Keyboard>/escape"});
  restart.performed.Subscribe(&canvas, [this] { heard.push_back("restart"); });
  close.performed.Subscribe(&canvas, [this] { heard.push_back("close"); });
  restart.Enable();
  close.Enable();
  AddField();
  // The field takes x as a letter, so restart stays silent, while escape gets through to close.
  Type("x escape");
  EXPECT_THAT(heard, ElementsAre("close"));
  DragAlong({{1000, 1000}});
  Type("x");
  EXPECT_THAT(heard, ElementsAre("close", "restart"));
}

TEST_F(ControlTest, ATypedTextKeepsItsLines) {
  Label& label = AddWidget<Label>(canvas, "Label", Place::At({0, 0}, {0, 0}, {300, 300}), "Pay <b>thé</b> shark");
  Vec2 whole = label.PreferredSize();
  Tween typing = TypeOut(label, 10);
  EXPECT_EQ(label.Shown(), "");
  // Ten letters a second for 0.7 seconds make seven letters: "Pay thé" with its space. The tags
  // take no time.
  for (int frame = 0; frame < 7; ++frame) world.RunFrame(0.1f);
  EXPECT_EQ(label.Shown(), "Pay thé");
  // The size is that of the whole text from the start, so nothing around the label moves while it
  // is typed.
  EXPECT_EQ(label.PreferredSize(), whole);
  typing.Complete();
  EXPECT_EQ(label.Shown(), "Pay thé shark");
}

}  // namespace
}  // namespace Engine
