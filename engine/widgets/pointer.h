#pragma once

#include <vector>

#include "engine/input/feed.h"
#include "engine/widgets/footing.h"
#include "engine/widgets/widget.h"

namespace Engine {

class World;

// Carries what the player's pointer does to the widget on top. Devices reach it through the input service, tests and
// scenarios directly.
class Pointer : public Living {
 public:
  explicit Pointer(World& world);
  static Pointer& Current();

  void MoveTo(Vec2 screen);
  // True where the interface takes it, so that it must not reach the table.
  bool Press();
  void Release();
  // What is held down won't be clicked when it is released.
  void DropClick() { clicking = nullptr; }
  // Notches away from the player. True where a widget takes it.
  bool TurnWheel(float notches);
  // Nothing is pointed at any more, as after a touch.
  void Leave();

  // False once a finger has left the screen, until the next touch or movement.
  bool IsPresent() const { return isPresent; }
  // It didn't come to what it points at now: that has appeared under it.
  bool IsResting() const { return isResting; }
  // Whether the pointer is over anything that takes it. What lies behind isn't pointed at.
  bool IsOverInterface() const { return !under.empty(); }
  bool IsOver(const Widget& widget) const;
  // Whatever the pointer has come to, after the widget itself has heard of it.
  Event<Widget&> OnEntered;
  // After what it has left and come to on the way has heard of it.
  Event<> OnMoved;

  // Whether the player has just pressed or let go of anything, a key as well: what changes now is his doing.
  bool HasJustPressed() const;

  // Held down on this widget, with a click to come.
  bool IsPressing(const Widget& widget) const { return clicking == &widget && IsOver(widget); }
  bool IsDragging() const { return isDragging; }
  bool IsDragging(const Widget& widget) const { return isDragging && dragged == &widget; }

  // Widgets that moved may lie under a resting pointer now.
  void Refresh();
  // The control below means something else from now on: a second click that is already on its way isn't for it.
  void RenewFooting();

 private:
  bool Take(const Feed& feed);
  Widget* LookBelow(bool hasMoved);
  void PointAt(Widget* target);
  void Grab();
  void DragOn();
  void Tell(Drag::Moment moment);

  bool isPresent = false;
  bool isResting = false;
  Vec2 position{0};
  unsigned seenVersion = 0;
  // Also where a finger was that has left: it may come down there again.
  Footing footing;
  // Where the pointer was when the control came to it.
  Vec2 cameAt{0};
  // When the wheel was turned last, which still brings widgets here, and when anything was pressed last.
  double turnedAt = -1;
  double pressedAt = -1;
  // The topmost widget and its parents.
  std::vector<Ref<Widget>> under;
  Ref<Widget> pressed;
  Ref<Widget> clicking;
  // Held, and perhaps already dragged.
  Ref<Widget> dragged;
  bool isDragging = false;
  Vec2 grabbedAt{0};
};

// The nearest widget from here upwards that handles clicks, or nothing.
Widget* ClickHandler(Widget* widget);

}  // namespace Engine
