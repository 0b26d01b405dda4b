#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace Engine {

class Label;
class Widget;

// What a player reads on the screen now, without tags.
std::vector<std::string> VisibleTexts();

// The visible widget with this text, or the one that can be pointed at and whose object has this name; or nothing.
Widget* FindOnScreen(std::string_view text);

// The names that are links in this text, each with a place on the screen well inside it.
std::map<std::string, Vec2> LinksOf(const Label& label);

// Clicks the control with this text, or the one whose object has this name, where it shows only a picture. The click
// goes through the pointer, so what lies on top gets it. Says why it couldn't be done, or nothing.
[[nodiscard]] std::string ClickControl(std::string_view text);

}  // namespace Engine
