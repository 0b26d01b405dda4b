#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Engine {

// Nothing when the file is missing or can't be read.
std::optional<std::string> ReadText(const std::filesystem::path& file);

}  // namespace Engine
