#pragma once

#include <functional>
#include <string>

namespace Engine {

// Opens a window, lets `begin` add the scenes and load the first one, and plays until the player quits. Answers the
// program's exit status; what stops it is said in one sentence.
int RunApplication(const std::string& title, const std::function<void()>& begin);

}  // namespace Engine
