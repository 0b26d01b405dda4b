#pragma once

#include <filesystem>
#include <string>

namespace Engine {

// Whether the player's rights suffice, with R_OK and the like of the system's access().
bool MayUse(const std::filesystem::path& file, int mode);

// Where a folder of the player's, or a file in it, is somebody else's and keeps him out, as after a start as root:
// whose it is, and the command that gives it back. Empty otherwise.
std::string HowToGetBack(const std::filesystem::path& folder);

// The command that lets everybody read a folder of the game's own, which may well be somebody else's. Empty where
// rights keep the player from nothing in it.
std::string HowToRead(const std::filesystem::path& folder);

}  // namespace Engine
