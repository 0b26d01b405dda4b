/*
 * Lets tests see and use the interface as a player does. The functions go through the interface's
 * items, leave out what IsVisible rejects, and compare texts or object names. Clicks aren't handed
 * to a widget but made with the pointer, so whatever covers a control also stops the test.
 */
#include "tests/engine/widgets/screen_texts.h"

#include "engine/widgets/button.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/text_field.h"

namespace Engine {
namespace {

// Below this nobody can read a text.
constexpr float FaintestOpacity = 0.05f;

// The middle decides: a widget that is half cut off counts as visible as long as its middle is
// within its clip and on the screen.
bool IsVisible(const Interface::Item& item) {
  Vec2 center = MiddleOnScreen(*item.widget);
  Vec2 screen = Interface::Current().ScreenSize();
  return item.opacity >= FaintestOpacity && item.Shows(center) && center.x >= 0 && center.y >= 0 &&
         center.x < screen.x && center.y < screen.y;
}

std::string TextOf(const Widget& widget) {
  if (auto* field = dynamic_cast<const TextField*>(&widget)) return field->Text();
  auto* label = dynamic_cast<const Label*>(&widget);
  return label ? label->Shown() : "";
}

}  // namespace

std::vector<std::string> VisibleTexts() {
  std::vector<std::string> texts;
  for (const Interface::Item& item : Interface::Current().Items()) {
    if (!IsVisible(item)) continue;
    // Widgets without a text, such as pictures, yield an empty string and are left out.
    if (std::string text = TextOf(*item.widget); !text.empty()) texts.push_back(std::move(text));
  }
  return texts;
}

// A slider often stands beside a label of the same name.
Widget* FindOnScreen(std::string_view text) {
  Widget* withText = nullptr;
  for (const Interface::Item& item : Interface::Current().Items()) {
    if (!IsVisible(item)) continue;
    // A name on something that can be pointed at wins at once, even if a matching text was found
    // earlier. The first such text is kept and returned when no name fits.
    if (item.widget->IsPointerTarget() && item.widget->GetObject().name == text) return item.widget;
    if (!withText && TextOf(*item.widget) == text) withText = item.widget;
  }
  return withText;
}

std::map<std::string, Vec2> LinksOf(const Label& label) {
  // Canvas units. No name is shorter or lower.
  constexpr Vec2 Step{12, 10};
  std::map<std::string, std::vector<Vec2>> places;
  const Vec2 min = label.LowerLeft(), max = label.UpperRight();
  // Tries points in a grid over the label and sorts them by the link found there. Without links
  // the loop ends before its first step and the result is empty.
  for (float y = min.y; label.HasLinks() && y < max.y; y += Step.y)
    for (float x = min.x; x < max.x; x += Step.x) {
      const Vec2 place = label.ToScreen({x, y});
      places[label.LinkAt(place)].push_back(place);
    }
  // Points beside the links were gathered under the empty name.
  places.erase("");
  std::map<std::string, Vec2> links;
  // Takes the middle one of the points found, for instance the fifth of nine, to stay away from
  // the edges of the name.
  for (const auto& [name, found] : places) links[name] = found[found.size() / 2];
  return links;
}

std::string ClickControl(std::string_view text) {
  std::string problem = fmt::format("there is no control \"{}\"", text);
  // Clicking changes the items, so the loop works on a copy.
  for (const Interface::Item& item : std::vector(Interface::Current().Items())) {
    // The label inside a button leads to the button here, so a control can be found by the text it
    // contains.
    Widget* control = ClickHandler(item.widget);
    bool isMeant = TextOf(*item.widget) == text || (control == item.widget && control->GetObject().name == text);
    if (!control || !isMeant || !IsVisible(item)) continue;
    Vec2 point = MiddleOnScreen(*item.widget);
    Widget* target = Interface::Current().TargetAt(point);
    // What lies on top at this point must lead to the same control. If not, the reason is noted
    // and the search goes on, as another control with this text may be free.
    if (ClickHandler(target) != control) {
      problem = fmt::format("\"{}\" is covered by {}", text, target ? target->GetObject().name : "nothing that clicks");
      continue;
    }
    if (auto* button = dynamic_cast<Button*>(control); button && !button->CanClick()) {
      problem = fmt::format("\"{}\" doesn't react", text);
      continue;
    }
    Pointer& pointer = Pointer::Current();
    // From elsewhere, as a hand that means this control.
    pointer.MoveTo(Vec2(-1));
    pointer.MoveTo(point);
    pointer.Press();
    pointer.Release();
    // Leaves no widget entered, and returns without another look at the items, whose widgets the
    // click may have destroyed.
    pointer.Leave();
    return "";
  }
  return problem;
}

}  // namespace Engine
