#include "engine/storage/text_file.h"

#include <fstream>
#include <sstream>

namespace Engine {

std::optional<std::string> ReadText(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::ostringstream text;
  if (!stream || !(text << stream.rdbuf())) {
    std::error_code ignored;
    const bool empty = stream.is_open() && std::filesystem::is_empty(file, ignored);
    return empty ? std::optional<std::string>("") : std::nullopt;
  }
  return text.str();
}

}  // namespace Engine
