#pragma once

#include <filesystem>
#include <string>

namespace Engine {

// 32 random digits, made once and kept in a file that only this person's account may read. Where the disk refuses, they
// hold until the program ends. Empty while the file can't be read: a new one would cost the player what the old one
// opens.
std::string KeptSecret(const std::filesystem::path& file);

}  // namespace Engine
