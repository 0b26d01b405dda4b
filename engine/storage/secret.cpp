#include "engine/storage/secret.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <random>

#include "engine/storage/file_news.h"
#include "engine/storage/text_file.h"

namespace Engine {

namespace {

constexpr size_t Length = 32;
constexpr const char* Title = "Leaderboard";

std::string NewSecret() {
  std::random_device chance;
  std::string digits;
  while (digits.size() < Length) digits += fmt::format("{:08x}", chance());
  return digits;
}

// An editor may have added the end of a line, or an invisible mark. Empty where the text is something else.
std::string SecretIn(std::string text) {
  std::erase_if(text, [](char letter) { return letter <= ' ' || letter > '~'; });
  const bool isSecret = text.size() == Length && text.find_first_not_of("0123456789abcdef") == text.npos;
  return isSecret ? text : "";
}

bool WritePrivately(const std::filesystem::path& file, const std::string& text) {
  const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return false;
  const bool isWritten =
      write(handle, text.data(), text.size()) == static_cast<ssize_t>(text.size()) && fsync(handle) == 0;
  return close(handle) == 0 && isWritten;
}

// Another copy of the game may be quicker: a second name is given only where there is none yet. Some disks know no such
// names.
std::string MakeSecret(const std::filesystem::path& file) {
  const std::string secret = NewSecret();
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  const std::filesystem::path next = fmt::format("{}.{}", file.string(), getpid());
  const bool isWritten = WritePrivately(next, secret);
  if (isWritten) std::filesystem::create_hard_link(next, file, error);
  std::string kept = SecretIn(ReadText(file).value_or(""));
  if (kept.empty() && isWritten) {
    std::filesystem::rename(next, file, error);
    if (!error) kept = secret;
  }
  std::filesystem::remove(next, error);
  if (!kept.empty()) return kept;
  TellPlayer({Title,
              "Your account can't be saved, and the next start makes a new one. Please make room on the disk, or allow "
              "writing there."},
             file);
  return secret;
}

}  // namespace

std::string KeptSecret(const std::filesystem::path& file) {
  std::error_code error;
  // A link counts even while the disk behind it is away.
  if (std::filesystem::symlink_status(file, error).type() == std::filesystem::file_type::not_found)
    return MakeSecret(file);
  const auto text = ReadText(file);
  const std::string secret = SecretIn(text.value_or(""));
  if (!text || !secret.empty()) return secret;
  const std::filesystem::path aside = KeepAside(file);
  if (aside.empty()) return "";
  std::filesystem::remove(file, error);
  TellPlayer({Title, "What opens your account was damaged, and you get a new one. " + PutBack(file)}, aside);
  return MakeSecret(file);
}

}  // namespace Engine
