#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/event.h"

namespace Engine {

class Input;

// Seconds in which nobody can see what has come and still press on purpose. A second click follows the first one
// sooner, and so does the press that was meant to end something that ended by itself.
inline constexpr float NoticingTime = 0.5f;

// A click, whatever the device, and the keys that do the same.
std::vector<std::string> AnyClick(std::vector<std::string> keys = {});

// Something the player can do, and the controls that do it: InputAction({"<Keyboard>/space"}). It starts out disabled.
//
// All enabled actions on a control are performed. Only Escape goes to one alone, the action that was enabled last: a
// dialog enables its own when it opens and disables it when it closes.
class InputAction {
 public:
  // What comes while the player may be pressing for something else is deaf for a while, from being enabled on, and to
  // whoever goes on tapping after that.
  explicit InputAction(std::vector<std::string> bindings, float deafTime = 0)
      : bindings(std::move(bindings)), deafTime(deafTime) {}
  ~InputAction();
  InputAction(const InputAction&) = delete;
  InputAction& operator=(const InputAction&) = delete;

  // One press raises started and performed once, its release canceled.
  Event<> started;
  Event<> performed;
  Event<> canceled;

  void Enable();
  // Cancels the action when it is held.
  void Disable();
  bool IsEnabled() const { return static_cast<bool>(input); }
  bool IsHeld() const { return !pressed.empty(); }

  // What the first control is called: "X", "Space", "Left Button".
  std::string DisplayName() const;

 private:
  friend class Input;

  bool Uses(std::string_view control) const;
  bool IsDeaf() const;
  void Press(const std::string& control);
  void Release(const std::string& control);
  void Leave();

  std::vector<std::string> bindings;
  // Seconds.
  float deafTime;
  double enabledAt = 0;
  // A tap can also arrive as a click: the first control down performs the action, the last one up ends it.
  std::vector<std::string> pressed;
  Ref<Input> input;
};

}  // namespace Engine
