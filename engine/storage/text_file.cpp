#include "engine/storage/text_file.h"

#include <fcntl.h>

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

}  // namespace Engine
