/*
 * Turns presses and releases of the bound controls into started, performed and canceled. An
 * enabled action stands in the list of the running world's Input, which calls Press and Release;
 * controls held together count as one press, from the first one down to the last one up.
 */
#include "engine/input/input_action.h"

#include <cctype>

#include "engine/input/input.h"
#include "engine/objects/world.h"

namespace Engine {

std::vector<std::string> AnyClick(std::vector<std::string> keys) {
  for (const char* click : {"<Mouse>/leftButton", "<Touchscreen>/primaryTouch/tap", "<Gamepad>/buttonSouth"})
    keys.emplace_back(click);
  return keys;
}

InputAction::~InputAction() { Leave(); }

void InputAction::Enable() {
  if (input) return;
  input = &Input::Current();
  input->actions.push_back(this);
  enabledAt = World::Current().SeenClock().now;
}

void InputAction::Disable() {
  // Off the list before canceled is raised, so its handlers can enable the action again.
  Leave();
  if (!IsHeld()) return;
  pressed.clear();
  canceled.Raise();
}

void InputAction::Leave() {
  if (input) std::erase(input->actions, this);
  input = nullptr;
}

bool InputAction::Uses(std::string_view control) const { return std::ranges::count(bindings, control) > 0; }

// The deaf time is tested first, because a yes from IsMeantFor also ends the row of taps.
bool InputAction::IsDeaf() const { return deafTime > 0 && !input->IsMeantFor(enabledAt, deafTime); }

void InputAction::Press(const std::string& control) {
  if (IsDeaf()) return;
  pressed.push_back(control);
  if (pressed.size() > 1) return;
  started.Raise();
  // A handler of started may have disabled the action, which empties the list of pressed controls.
  if (IsHeld()) performed.Raise();
}

void InputAction::Release(const std::string& control) {
  if (std::erase(pressed, control) && pressed.empty()) canceled.Raise();
}

std::string InputAction::DisplayName() const {
  if (bindings.empty()) return "";
  const std::string& control = bindings.front();
  std::string name;
  // "<Keyboard>/leftShift" gives "Left Shift"; without a slash the whole name is used.
  for (const char letter : control.substr(control.rfind('/') + 1)) {
    const bool startsWord = name.empty() || std::isupper(static_cast<unsigned char>(letter));
    if (startsWord && !name.empty()) name += ' ';
    name += startsWord ? static_cast<char>(std::toupper(static_cast<unsigned char>(letter))) : letter;
  }
  return name;
}

}  // namespace Engine
