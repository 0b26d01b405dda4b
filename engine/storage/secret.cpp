#include "engine/storage/secret.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <random>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"

namespace Engine {

namespace {

constexpr size_t Length = 32;

std::string NewSecret() {
  std::random_device chance;
  std::string digits;
  while (digits.size() < Length) digits += fmt::format("{:08x}", chance());
  return digits;
}

bool IsSecret(const std::string& text) {
  return text.size() == Length && text.find_first_not_of("0123456789abcdef") == text.npos;
}

bool WritePrivately(const std::filesystem::path& file, const std::string& text) {
  const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return false;
  const bool isWritten = write(handle, text.data(), text.size()) == static_cast<ssize_t>(text.size());
  return (fsync(handle) == 0) & (close(handle) == 0) & isWritten;
}

}  // namespace

std::string KeptSecret(const std::filesystem::path& file) {
  if (const auto kept = ReadText(file); kept && IsSecret(*kept)) return *kept;
  const std::string secret = NewSecret();
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  const std::filesystem::path next = fmt::format("{}.{}", file.string(), getpid());
  // Another copy of the game may have been quicker: a second name is given only where there is none yet.
  if (WritePrivately(next, secret)) std::filesystem::create_hard_link(next, file, error);
  if (const auto kept = ReadText(file); kept && IsSecret(*kept)) {
    std::filesystem::remove(next, error);
    return *kept;
  }
  // What stands there makes no sense, or the disk knows no second names.
  std::filesystem::rename(next, file, error);
  if (error) Log::Warning("[Storage] {} can't be written.", file.string());
  return secret;
}

}  // namespace Engine
