#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Widget;

// What a player reads on the screen now, without tags.
std::vector<std::string> VisibleTexts();

// The visible widget with this text, or the one that can be pointed at and whose object has this name; or nothing.
Widget* FindOnScreen(std::string_view text);

// Clicks the control with this text, or the one whose object has this name, where it shows only a picture. The click
// goes through the pointer, so what lies on top gets it. Says why it couldn't be done, or nothing.
[[nodiscard]] std::string ClickControl(std::string_view text);

}  // namespace Engine
