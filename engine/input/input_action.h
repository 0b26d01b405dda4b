#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/event.h"

namespace Engine {

class Input;

// A click, whatever the device, and the keys that do the same.
std::vector<std::string> AnyClick(std::vector<std::string> keys = {});

// Something the player can do, and the controls that do it: InputAction({"<Keyboard>/space"}). It starts out disabled.
//
// All enabled actions on a control are performed. Only Escape goes to one alone, the action that was enabled last: a
// dialog enables its own when it opens and disables it when it closes.
class InputAction {
 public:
  explicit InputAction(std::vector<std::string> bindings) : bindings(std::move(bindings)) {}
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
  void Press(const std::string& control);
  void Release(const std::string& control);
  void Leave();

  std::vector<std::string> bindings;
  // A tap can also arrive as a click: the first control down performs the action, the last one up ends it.
  std::vector<std::string> pressed;
  Ref<Input> input;
};

}  // namespace Engine
