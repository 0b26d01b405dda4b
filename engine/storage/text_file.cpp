#include "engine/storage/text_file.h"

#include <fcntl.h>

#include <stdexcept>

#include "engine/storage/open_file.h"

namespace Engine {

std::optional<std::string> ReadText(const std::filesystem::path& file) {
  std::error_code ignored;
  return ReadText(file, ignored);
}

std::optional<std::string> ReadText(const std::filesystem::path& file, std::error_code& error) {
  std::string text;
  error = OpenFile(file, O_RDONLY).Read(text);
  return error ? std::nullopt : std::optional(std::move(text));
}

std::string WhyUnread(const std::error_code& error) {
  return error == std::errc::no_such_file_or_directory ? "is missing" : "can't be read: " + error.message();
}

std::string DemandText(const std::filesystem::path& file) {
  std::error_code error;
  if (auto text = ReadText(file, error)) return *std::move(text);
  throw std::runtime_error(WhyUnread(error));
}

}  // namespace Engine
