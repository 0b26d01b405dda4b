#include "tests/player/leftovers.h"

#include "engine/widgets/control.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "game/dice/dice_roll_system.h"
#include "game/ui/tooltips/tooltip_manager.h"
#include "tests/player/offers.h"

namespace DiceGame::Scenarios {

using namespace Engine;

namespace {

// Frames. Nothing that moves looks the same for so long.
constexpr int Moment = 30;

// People write such numbers. A movement only passes through others.
bool IsRound(float value) { return std::abs(100 * value - std::round(100 * value)) < 0.01f; }

bool IsReadable(const Widget& widget) {
  const auto* label = dynamic_cast<const Label*>(&widget);
  return label && !label->Shown().empty();
}

// Darkens the whole screen, for something that should be there to read.
bool IsShadeOfNothing(const Widget& widget) {
  const auto* image = dynamic_cast<const Image*>(&widget);
  const Widget* screen = widget.ParentWidget();
  if (!image || !screen || image->GetSprite() || image->Tint().a < FaintestOpacity) return false;
  if (glm::any(glm::lessThan(widget.Size(), screen->Size()))) return false;
  return std::ranges::none_of(screen->GetObject().GetAllInChildren<Label>(), [](Label* l) { return IsReadable(*l); });
}

std::string WhatIsWrong(const Interface::Item& item) {
  const Widget& widget = *item.widget;
  if (!widget.ParentWidget()) return "";
  if (widget.GetObject().GetInParents<TooltipManager>()) return "explains what nobody points at";
  const float opacity = widget.Opacity(), scale = widget.GetObject().LocalScale().x;
  if (!IsRound(opacity) || !IsRound(scale)) return fmt::format("has stopped at opacity {}, scale {}", opacity, scale);
  if (dynamic_cast<const Control*>(&widget) && !item.takesPointer) return "is there, but out of reach";
  if (IsShadeOfNothing(widget)) return "darkens the screen for nothing";
  return "";
}

std::set<std::string> FindSuspects() {
  std::set<std::string> suspects;
  for (const Interface::Item& item : Interface::Current().Items())
    if (const std::string fault = item.opacity < FaintestOpacity ? "" : WhatIsWrong(item); !fault.empty())
      suspects.insert(NameOf(*item.widget) + " " + fault);
  return suspects;
}

}  // namespace

std::string FindLeftover(const std::function<void()>& letAFramePass) {
  std::set<std::string> suspects = FindSuspects();
  for (int frame = 0; frame < Moment && !suspects.empty(); ++frame) {
    letAFramePass();
    const std::set<std::string> now = FindSuspects();
    std::erase_if(suspects, [&](const std::string& suspect) { return !now.contains(suspect); });
  }
  return suspects.empty() ? "" : *suspects.begin();
}

std::string FindIdleDie() {
  if (const auto* dice = DiceRollSystem::Find())
    for (const DiceInstanceData* die : dice->GetAllDiceData())
      if (const auto* body = die->Get<DiceController>(); body->IsRolling() && !body->GetBody().IsActive())
        return die->GetObject().name + " was thrown and hangs in the air";
  return "";
}

}  // namespace DiceGame::Scenarios
