#include "engine/storage/text_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

namespace Engine {
namespace {

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    const ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    text.remove_prefix(written);
  }
  return true;
}

bool WriteToDisk(const std::filesystem::path& path, std::string_view text) {
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file < 0) return false;
  const bool written = WriteAll(file, text) && fsync(file) == 0;
  return close(file) == 0 && written;
}

// A rename survives a power cut only once the folder itself is on the disk.
void FlushFolder(const std::filesystem::path& folder) {
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (handle < 0) return;
  fsync(handle);
  close(handle);
}

}  // namespace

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

bool ReplaceText(const std::filesystem::path& file, std::string_view text) {
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  const std::filesystem::path temporary = file.string() + ".new";
  if (!WriteToDisk(temporary, text)) return false;
  std::filesystem::rename(temporary, file, error);
  if (error) return false;
  FlushFolder(file.parent_path());
  return true;
}

}  // namespace Engine
