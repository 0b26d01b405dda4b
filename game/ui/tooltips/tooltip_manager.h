#pragma once

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

// Shows one tooltip at a time, above every screen. It stands beside its subject (a widget, a die) and goes with it;
// without a subject it stands at the pointer. It never hides its subject. A second one explains a part of a panel, such
// as the first tooltip.
//
// All times are real ones: the pause menu has tooltips too.
class TooltipManager final : public Engine::Single<TooltipManager> {
 public:
  // Makes itself on first use and outlives every scene; nothing once the game is quitting.
  static TooltipManager& Instance();

  // Seconds that the pointer rests before a tooltip opens.
  float tooltipDelay = 0.2f;
  static constexpr float DefaultDelay = -1;

  // Asking for what is shown already keeps it up. While another one of its kind is up, a tooltip opens at once.
  void Show(const TooltipContent& content, Engine::Object* subject = nullptr, float delay = DefaultDelay);
  void ShowTextTooltip(const std::string& text, Engine::Object* subject = nullptr, float delay = DefaultDelay) {
    Show(TextTooltip(text), subject, delay);
  }
  void ShowDiceNetTooltip(DiceInstanceData& die, float delay = DefaultDelay) {
    Show(DiceNetTooltip(die), &die.GetObject(), delay);
  }
  // Beside the whole panel on which this part stands. For a part of a tooltip, Show does the same.
  void ShowSecond(const TooltipContent& content, const Engine::Object& part, const Engine::Object& panel);

  // Soon, so that moving on to the next subject doesn't flicker. One that names other faces stays long enough to be
  // entered, and then while the pointer is on it.
  void HideNewTooltip();
  void HideNewTooltipImmediate();
  // Leaves the tooltip of anything else alone.
  void HideTooltipOf(const Engine::Object& thing);
  bool IsTooltipVisible() const { return static_cast<bool>(tooltip); }
  // Whether the tooltip is its own, also one that is about to open.
  bool Explains(const Engine::Object& thing) const { return wanted.subject == &thing || explainedPart == &thing; }

  void Created() override;
  void LateFrame() override;

 private:
  struct Request {
    TooltipContent content;
    Engine::Ref<Engine::Object> subject;
    bool hasSubject = false;

    bool IsOver() const { return hasSubject && !(subject && subject->IsActive()); }
  };

  void Replace(float delay);
  Engine::Routine ReplaceOnceFree();
  Engine::Routine OpenAfter(float seconds);
  Engine::Routine Leave();
  void Open(bool isAnimated);
  void HideSecond();
  bool IsPointerOver() const;
  // Whether it names other faces.
  bool CanBeEntered() const { return tooltip && tooltip->TakesPointer(); }
  bool IsOnTheWayToName();

  // The same, except while the pointer crosses other things on its way to a name in the tooltip.
  Request wanted, shown;

  Engine::Ref<Engine::Widget> tooltip;
  double shownAt = 0;
  // How near the pointer has come to a name, and when.
  float nearest = 0;
  double approachedAt = -1;
  // An opening or a leaving, never both.
  Engine::RoutineHandle next;
  bool isLeaving = false;

  Engine::Ref<const Engine::Object> explainedPart;
  Engine::Ref<Engine::Widget> second;
  Engine::Call openingSecond = 0;
};

}  // namespace DiceGame
