#pragma once

#include <string_view>

// The platform that sells the game, where it shows the player's achievements to others. This build belongs to none.
namespace DiceGame::Storefront {

inline bool IsAvailable() { return false; }
// Answers whether the platform has taken it.
inline bool UnlockAchievement(std::string_view) { return false; }

}  // namespace DiceGame::Storefront
