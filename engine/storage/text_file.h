#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Nothing when the file is missing or can't be read.
std::optional<std::string> ReadText(const std::filesystem::path& file);

// Either the old or the new text stands in the file, whatever happens meanwhile; true once the new one is on the disk.
bool ReplaceText(const std::filesystem::path& file, std::string_view text);

}  // namespace Engine
