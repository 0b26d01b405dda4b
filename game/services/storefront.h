#pragma once

#include <optional>
#include <string>
#include <string_view>

// The platform that sells the game, where it shows the player's achievements to others and carries his records from one
// computer to the next. This build belongs to none, so that nothing here is available.
namespace DiceGame::Storefront {

inline bool IsAvailable() { return false; }

// By their names there: what is "strike_gold" here is STRIKE_GOLD for the platform. Empty where no letter is left.
std::string GetAchievementName(std::string_view gameAchievementID);
// Answers whether the platform has taken it.
inline bool UnlockAchievement(std::string_view) { return false; }
inline bool IsAchievementUnlocked(std::string_view) { return false; }

// Whole files, by their names.
inline bool IsCloudAvailable() { return false; }
inline bool SaveToCloud(std::string_view, std::string_view) { return false; }
inline std::optional<std::string> LoadFromCloud(std::string_view) { return {}; }
inline bool DeleteFromCloud(std::string_view) { return false; }

}  // namespace DiceGame::Storefront
