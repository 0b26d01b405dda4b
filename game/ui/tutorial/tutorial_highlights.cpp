/*
 * Finds on the current interface what a step names, and lifts it above the veil by changing its
 * order. The free functions search anew at each call, so their answers follow the screen.
 * TutorialHighlights alone keeps state: the lifted widgets and their former orders, which the next
 * Show puts back.
 */
#include "game/ui/tutorial/tutorial_highlights.h"

#include "engine/objects/world.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// What is fainter is on its way in or out. A button that can't be used now is pale, but there.
constexpr float FaintestOpacity = 0.4f;

std::vector<Widget*> FindOnScreen(const std::string& id) {
  std::vector<Widget*> found;
  for (const Interface::Item& item : Interface::Current().Items())
    if (item.opacity >= FaintestOpacity && item.widget->GetObject().name == id) found.push_back(item.widget);
  return found;
}

}  // namespace

Widget* FindTarget(const TutorialStep& step) {
  const auto found = step.highlightIDs.empty() ? std::vector<Widget*>() : FindOnScreen(step.highlightIDs.front());
  return found.empty() ? nullptr : found.front();
}

std::vector<Widget*> FindTargets(const TutorialStep& step) {
  std::vector<Widget*> targets;
  for (const std::string& id : step.highlightIDs) std::ranges::copy(FindOnScreen(id), std::back_inserter(targets));
  return targets;
}

bool IsInSight(const TutorialStep& step) {
  // Waiting makes sense only for a widget that exists but is still hidden or faint. Where none
  // bears the first name, the step counts as in sight, though FindTarget gives null.
  if (step.highlightIDs.empty() || FindTarget(step)) return true;
  return std::ranges::none_of(World::Current().FindAll<Widget>(true), [&](const Widget* widget) {
    return widget->GetObject().name == step.highlightIDs.front();
  });
}

void PointOut(const TutorialStep& step) {
  if (step.waitForAction == PlayerAction::ClickFace)
    DiceFaceSelectionSystem::Instance().PointOutFacesToTurnTo();
  else if (Widget* target = FindTarget(step))
    Pulse(*target, 1.06f, 0.12f, 0.35f);
}

bool IsAskingAboutSide() { return !FindOnScreen("Slot menu").empty(); }

void TutorialHighlights::Show(const std::vector<std::string>& ids, int order) {
  // Before the search, or a widget highlighted by two steps in a row would be noted with its
  // lifted order and stay up.
  for (const Lifted& old : lifted)
    if (old.widget) old.widget->SetOrder(old.order);
  lifted.clear();
  for (const std::string& id : ids)
    for (Widget* widget : FindOnScreen(id)) lifted.push_back({widget, widget->Order()});
  // Only once all are noted: a widget named twice would else take the lifted order for its own.
  for (const Lifted& thing : lifted) thing.widget->SetOrder(order);
}

}  // namespace DiceGame
