#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <system_error>

namespace Engine {

// Nothing when the file is missing or can't be read; the error tells which.
std::optional<std::string> ReadText(const std::filesystem::path& file);
std::optional<std::string> ReadText(const std::filesystem::path& file, std::error_code& error);

// For whoever needs the file: "is missing", or "can't be read: Permission denied".
std::string WhyUnread(const std::error_code& error);
// Says it in a std::runtime_error.
std::string DemandText(const std::filesystem::path& file);

}  // namespace Engine
