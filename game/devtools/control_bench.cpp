/*
 * Builds a screen with two equal columns of buttons and controls, one usable and one not, beside a
 * third panel with a long list, a text field and a text that types itself. AddPanel makes the
 * frames, and the other helpers fill whatever widget they are given. The controls of both columns
 * report to one label at the top, which therefore has to exist before them.
 */
#include "game/devtools/control_bench.h"

#include "engine/widgets/build.h"
#include "engine/widgets/drop_down.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/text_field.h"
#include "engine/widgets/toggle.h"
#include "engine/widgets/widget_tweens.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr Layout Column{.kind = Layout::Kind::Column, .spacing = 22};

// Returns the inner widget, 40 units in from each edge, and not the panel, so callers needn't
// think of margins: a width of 490 leaves 410, enough for the 400 of the slider.
Widget& AddPanel(const Widget& canvas, std::string name, float left, float width) {
  Image& panel =
      AddWidget<Image>(canvas, std::move(name), Place::At({0, 0.5f}, {left, 0}, {width, 920}), Look::Panel());
  return AddWidget(panel, "Inside", Place::Fill(Insets::All(40)));
}

void AddButtons(const Widget& column) {
  AddButton(column, "Brass", Place{.size = {0, 92}}, Look::ButtonKind::Brass, "Brass");
  AddButton(column, "Plain", Place{.size = {0, 92}}, Look::ButtonKind::Plain, "Plain");
  AddButton(column, "Danger", Place{.size = {0, 92}}, Look::ButtonKind::Danger, "Danger");
}

// Each tells on the label what the player has done.
void AddControls(const Widget& column, Label& told) {
  // One generic lambda serves numbers and texts alike. It refers to the label, which is also named
  // as the subscriber.
  auto tell = [&told](auto value) { told.SetText(fmt::format("{}", value)); };
  // Put into words here, as fmt would write a bool as true or false.
  AddWidget<Toggle>(column, "Toggle", Place{.size = Toggle::UsualSize}).OnChanged.Subscribe(&told, [tell](bool isOn) {
    tell(isOn ? "On" : "Off");
  });
  auto& slider = AddWidget<Slider>(column, "Slider", Place{.size = {400, 52}}, 0.0f, 100.0f, 5.0f);
  // Set before the subscription, so this first value doesn't reach the label.
  slider.SetValue(40);
  slider.OnChanged.Subscribe(&told, tell);
  std::vector<std::string> options;
  for (int number = 1; number <= 12; ++number) options.push_back(fmt::format("Option {}", number));
  // The label gets the place in the list, counted from 0, and not the text: "Option 3" is told as
  // 2.
  AddDropDown(column, "Options", Place{.size = {400, 72}}, options).OnChanged.Subscribe(&told, tell);
  AddWidget<TextField>(column, "Name", Place{.size = {400, 64}}, "Your name").OnChanged.Subscribe(&told, tell);
}

void AddRows(const Widget& panel) {
  auto& rows = AddWidget<ScrollView>(panel, "Rows", Place::Fill(),
                                     Layout{.kind = Layout::Kind::Column, .spacing = 10, .stretches = true});
  // 40 rows of 72 with 39 gaps of 10 make 3270 units, far more than the 840 inside the panel, so
  // there is something to scroll.
  for (int number = 1; number <= 40; ++number) {
    std::string text = fmt::format("Row {}", number);
    AddButton(rows, text, Place{.size = {100, 72}}, Look::ButtonKind::Plain, text, 28);
  }
}

}  // namespace

void BuildControlBench() {
  Canvas& canvas = AddCanvas("Controls");
  Label& told = AddWidget<Label>(canvas, "Told", Place::Top(12, 50), "", TextStyle{.size = 32, .align = Align::Center});
  // The columns span 60 to 550 and 580 to 1070, and the last panel starts at 1100, which leaves
  // gaps of 30.
  for (bool isInUse : {true, false}) {
    Widget& column = AddPanel(canvas, isInUse ? "In use" : "Switched off", isInUse ? 60 : 580, 490);
    column.SetLayout(Column);
    AddButtons(column);
    AddControls(column, told);
    // Has to come after both helpers, since it reaches only the controls that are already there.
    for (Control* control : column.GetObject().GetAllInChildren<Control>()) control->SetInteractable(isInUse);
  }
  Widget& last = AddPanel(canvas, "Texts", 1100, 760);
  // Each half of the 680 units inside gives up 20, so both are 320 wide with 40 between them.
  AddRows(AddWidget(last, "Left", Place{{0, 0}, {0.5f, 1}, {0, 0.5f}, {0, 0}, {-20, 0}}));
  Widget& right = AddWidget(last, "Right", Place{{0.5f, 0}, {1, 1}, {0, 0.5f}, {20, 0}, {-20, 0}});
  AddWidget<TextField>(right, "Letter", Place::Top(0, 400), "Many lines", TextField::Lines::Many);
  Label& typed = AddWidget<Label>(right, "Typed", Place::Bottom(0, 380),
                                  "This text is typed <b>letter by letter</b>, and no word changes its place.",
                                  TextStyle{.size = 32});
  typed.SetWraps(true);
  // Comes after the text is set, because TypeOut counts the letters when it is called.
  TypeOut(typed, 30);
}

}  // namespace DiceGame
