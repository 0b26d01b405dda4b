#pragma once

#include <functional>
#include <string>

namespace DiceGame::Scenarios {

// What remains on the screen of something gone, or nothing. Asked while the pointer rests in an empty corner. Where
// something looks wrong, it lets frames pass, to see whether that is only on its way.
std::string FindLeftover(const std::function<void()>& letAFramePass);

// A die that was thrown and doesn't take part, or nothing.
std::string FindIdleDie();

}  // namespace DiceGame::Scenarios
