#pragma once

// What covers what, where more than one screen can be open. The table itself has 0.
namespace DiceGame::ScreenOrder {

inline constexpr int Speech = 5, Tutorial = 7, RunEnd = 10, Toasts = 15, Pause = 20, Page = 25, PageToasts = 27,
                     Restart = 30, Tooltips = 9999;

}  // namespace DiceGame::ScreenOrder
