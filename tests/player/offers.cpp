#include "tests/player/offers.h"

#include "engine/widgets/button.h"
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

bool Reacts(const Widget& control) {
  const auto* button = dynamic_cast<const Button*>(&control);
  return button ? button->CanClick() : control.ReactsWithParents();
}

}  // namespace

std::vector<Offer> Offers() {
  std::vector<Offer> offers;
  for (const Interface::Item& item : Interface::Current().Items()) {
    Widget& control = *item.widget;
    if (!control.HandlesClick() || item.opacity < FaintestOpacity || !Reacts(control)) continue;
    const Vec2 middle = control.ToScreen((control.LowerLeft() + control.UpperRight()) / 2.0f);
    if (ClickHandler(Interface::Current().TargetAt(middle)) == &control) offers.push_back({NameOf(control), middle});
  }
  return offers;
}

}  // namespace DiceGame::Scenarios
