#pragma once

#include <filesystem>
#include <string_view>

// Where the game's files lie, whatever folder it is started from.
namespace Engine {

std::filesystem::path AssetPath(std::string_view file);
std::filesystem::path ContentPath(std::string_view file);
// Icons and fonts, such as "@iconify-json/game-icons/icons.json".
std::filesystem::path PackagePath(std::string_view file);
// Throws a std::runtime_error: this file of a package is missing or damaged, and how the player gets it back.
[[noreturn]] void RefusePackage(const std::filesystem::path& file);

// Throws a std::runtime_error that tells the player which of these folders are missing altogether.
void RequireData();

// Preferences and records of the person who plays. VANTELO_USER_FOLDER names another place, for tests and for two
// players on one account. It may not exist yet.
std::filesystem::path UserFolder();

// A link in its place, or on the way there, whose disk is away. It may come back, so nothing takes its place.
bool IsAway(const std::filesystem::path& file);

}  // namespace Engine
