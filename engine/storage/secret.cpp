#include "engine/storage/secret.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <random>

#include "engine/storage/file_news.h"
#include "engine/storage/open_file.h"
#include "engine/storage/paths.h"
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
  const OpenFile next(file, O_WRONLY | O_CREAT | O_TRUNC, 0600);
  return next.Write(text) && next.Flush();
}

// One that was put back by hand may have come with everybody's rights.
void MakePrivate(const std::filesystem::path& file) {
  using std::filesystem::perms;
  std::error_code error;
  std::filesystem::permissions(file, perms::group_all | perms::others_all, std::filesystem::perm_options::remove,
                               error);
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
  // A new name survives a power cut only once the folder itself is on the disk.
  OpenFile(file.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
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
  const auto text = ReadText(file, error);
  if (error == std::errc::no_such_file_or_directory && !IsAway(file)) return MakeSecret(file);
  if (!text) return "";
  MakePrivate(file);
  if (const std::string secret = SecretIn(*text); !secret.empty()) return secret;
  const std::filesystem::path aside = KeepAside(file);
  if (aside.empty()) return "";
  std::filesystem::remove(file, error);
  TellPlayer({Title, "What opens your account was damaged, and you get a new one. " + PutBack(file)}, aside);
  return MakeSecret(file);
}

}  // namespace Engine
