/*
 * Reads the tutorials and slides from tutorials.json once, at first use, and gives the enums their
 * names as text. Instance fills in identifiers that were left out, drops tutorials without usable
 * steps and then reports bad identifiers. The result is const from then on, so other code can use
 * pointers to its tutorials as keys.
 */
#include "game/ui/tutorial/tutorial_data.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/storage/content_file.h"
#include "game/flow/turn/turn_rules.h"

namespace DiceGame {

namespace {

bool IsValid(const TutorialData& tutorial) {
  // none_of is also true of no steps at all, so these are refused separately: others take
  // steps.front() without asking.
  const bool isValid =
      !tutorial.steps.empty() && std::ranges::none_of(tutorial.steps, &std::string::empty, &TutorialStep::text);
  if (!isValid)
    Engine::Log::Error("[Tutorials] The tutorial \"{}\" needs steps that all have a text", tutorial.tutorialID);
  return isValid;
}

}  // namespace

std::span<const std::string_view> NamesOf(TutorialNeed) {
  // The place in the list is the enumerator's value, so both keep one order.
  static constexpr std::string_view names[] = {"Nothing", "GoalToMeet", "EmptySide"};
  return names;
}

std::span<const std::string_view> NamesOf(TutorialDialogPosition) {
  static constexpr std::string_view names[] = {
      "Center",    "TopLeft",      "TopRight",   "BottomLeft",  "BottomRight",
      "TopCenter", "BottomCenter", "LeftCenter", "RightCenter", "RelativeToHighlight"};
  return names;
}

std::span<const std::string_view> NamesOf(TutorialDialogSide) {
  static constexpr std::string_view names[] = {"Top", "Bottom", "Left", "Right"};
  return names;
}

std::span<const std::string_view> NamesOf(GameState) {
  // Static, since the span only points into it. None must stay the last state, or those after it
  // get no name.
  static const std::vector<std::string_view> names = [] {
    std::vector<std::string_view> all;
    for (int state = 0; state <= static_cast<int>(GameState::None); ++state)
      all.push_back(RulesOf(static_cast<GameState>(state)).name);
    return all;
  }();
  return names;
}

const Tutorials& Tutorials::Instance() {
  static const Tutorials tutorials = [] {
    Tutorials loaded;
    Engine::ReadContent("tutorials.json", loaded);
    for (TutorialData& tutorial : loaded.tutorials)
      if (tutorial.tutorialID.empty()) tutorial.tutorialID = RulesOf(tutorial.targetState).name;
    std::erase_if(loaded.tutorials, [](const TutorialData& tutorial) { return !IsValid(tutorial); });
    // Two of one name would be remembered as one.
    Engine::Report("tutorials.json",
                   Engine::CheckIdentifiers(loaded.tutorials, &TutorialData::tutorialID, "tutorialID"));
    return loaded;
  }();
  return tutorials;
}

}  // namespace DiceGame
