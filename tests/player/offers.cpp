#include "tests/player/offers.h"

#include "engine/widgets/control.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/pointer.h"
#include "tests/engine/widgets/screen_texts.h"

namespace DiceGame::Scenarios {

using namespace Engine;

namespace {

bool Reacts(const Widget& widget) {
  const auto* control = dynamic_cast<const Control*>(&widget);
  return control ? control->CanClick() : widget.ReactsWithParents();
}

bool IsWithin(const Widget* widget, const Widget& around) {
  while (widget && widget != &around) widget = widget->ParentWidget();
  return widget;
}

std::vector<Hint> HintsOf(const Widget& widget) {
  const auto* label = dynamic_cast<const Label*>(&widget);
  if (!label || !label->HasLinks()) return {{NameOf(widget), MiddleOnScreen(widget)}};
  std::vector<Hint> hints;
  for (const auto& [name, place] : LinksOf(*label)) hints.push_back({NameOf(widget) + "/" + name, place});
  return hints;
}

}  // namespace

std::string NameOf(const Widget& widget) {
  std::string name = widget.GetObject().name;
  for (const Widget* around = widget.ParentWidget(); around; around = around->ParentWidget())
    name = around->GetObject().name + "/" + name;
  return name;
}

std::vector<Offer> Offers() {
  std::vector<Offer> offers;
  for (const Interface::Item& item : Interface::Current().Items()) {
    Widget& control = *item.widget;
    if (item.opacity < FaintestOpacity || !Reacts(control)) continue;
    const Vec2 middle = MiddleOnScreen(control);
    const bool hasGrip = control.GripAt(middle) != Grip::None;
    if (!hasGrip && !control.HandlesClick()) continue;
    Widget* target = Interface::Current().TargetAt(middle);
    const bool canClick = ClickHandler(target) == &control, canDrag = hasGrip && IsWithin(target, control);
    if (canClick || canDrag) offers.push_back({NameOf(control), middle, canClick, canDrag});
  }
  return offers;
}

std::vector<Hint> Hints() {
  std::vector<Hint> hints;
  for (const Interface::Item& item : Interface::Current().Items()) {
    if (item.opacity < FaintestOpacity || !item.takesPointer || !item.widget->OnEnter.HasHandlers()) continue;
    std::ranges::move(HintsOf(*item.widget), std::back_inserter(hints));
  }
  return hints;
}

}  // namespace DiceGame::Scenarios
