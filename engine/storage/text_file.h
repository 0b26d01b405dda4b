#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <system_error>

namespace Engine {

// Nothing when the file is missing or can't be read; the error tells which.
std::optional<std::string> ReadText(const std::filesystem::path& file);
std::optional<std::string> ReadText(const std::filesystem::path& file, std::error_code& error);

}  // namespace Engine
