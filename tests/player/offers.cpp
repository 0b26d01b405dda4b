#include "tests/player/offers.h"

#include "engine/widgets/control.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/pointer.h"

namespace DiceGame::Scenarios {

using namespace Engine;

namespace {

// A player doesn't see what is fainter.
constexpr float FaintestOpacity = 0.1f;

std::string NameOf(const Widget& control) {
  std::string name = control.GetObject().name;
  for (const Widget* around = control.ParentWidget(); around; around = around->ParentWidget())
    name = around->GetObject().name + "/" + name;
  return name;
}

bool Reacts(const Widget& widget) {
  const auto* control = dynamic_cast<const Control*>(&widget);
  return control ? control->CanClick() : widget.ReactsWithParents();
}

bool IsWithin(const Widget* widget, const Widget& around) {
  while (widget && widget != &around) widget = widget->ParentWidget();
  return widget;
}

}  // namespace

std::vector<Offer> Offers() {
  std::vector<Offer> offers;
  for (const Interface::Item& item : Interface::Current().Items()) {
    Widget& control = *item.widget;
    if (item.opacity < FaintestOpacity || !Reacts(control)) continue;
    const Vec2 middle = control.ToScreen((control.LowerLeft() + control.UpperRight()) / 2.0f);
    const bool hasGrip = control.GripAt(middle) != Grip::None;
    if (!hasGrip && !control.HandlesClick()) continue;
    Widget* target = Interface::Current().TargetAt(middle);
    const bool canClick = ClickHandler(target) == &control, canDrag = hasGrip && IsWithin(target, control);
    if (canClick || canDrag) offers.push_back({NameOf(control), middle, canClick, canDrag});
  }
  return offers;
}

}  // namespace DiceGame::Scenarios
