/*
 * Puts the file of a secret into various states and checks what KeptSecret returns and what it
 * leaves on the disk. A sound secret is returned, a malformed one is moved aside and replaced, and
 * one that can't be reached gives an empty text. The last test makes writing fail for the whole
 * process.
 */
#include "engine/storage/secret.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/storage/file_news.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

// A well-formed secret: 32 hexadecimal digits.
const std::string Old = "0123456789abcdef0123456789abcdef";

class Secret : public testing::Test {
 protected:
  void SetUp() override { std::filesystem::create_directories(folder); }
  void TearDown() override { std::filesystem::remove_all(folder); }
  void Write(const std::string& text) const { std::ofstream(file) << text; }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("vantelo_secret_" + std::to_string(getpid()));
  const std::filesystem::path file = folder / "player.secret";
};

TEST_F(Secret, AnEditorsMarksDontCostTheAccount) {
  // A line end of either kind and a UTF-8 byte order mark in front are dropped.
  for (const std::string& text : {Old, Old + "\n", Old + "\r\n", "\xEF\xBB\xBF" + Old}) {
    Write(text);
    EXPECT_EQ(KeptSecret(file), Old);
  }
}

TEST_F(Secret, WhatWasPutBackByHandIsReadableForItsOwnerAlone) {
  using std::filesystem::perms;
  Write(Old);
  std::filesystem::permissions(file, perms(0644));
  // Called only for its effect: reading also takes the access of group and others away.
  KeptSecret(file);
  EXPECT_EQ(std::filesystem::status(file).permissions(), perms(0600));
}

TEST_F(Secret, WhatIsNoneIsKeptAside) {
  // One digit short, so it is no secret. The second call returns the same new one, which shows
  // that it was stored.
  Write(Old.substr(1));
  const std::string made = KeptSecret(file);
  EXPECT_EQ(made.size(), Old.size());
  EXPECT_EQ(KeptSecret(file), made);
  EXPECT_EQ(ReadText(file.string() + ".unreadable"), Old.substr(1));
}

TEST_F(Secret, AFileThatCantBeReadNowIsLeftAlone) {
  // Whoever follows the first name never arrives; the second one leads to a disk that is away.
  for (const auto& target : {file, folder / "away" / "player.secret"}) {
    std::filesystem::create_symlink(target, file);
    EXPECT_EQ(KeptSecret(file), "");
    // The link must survive: a new secret in its place would hide the old one once the disk is
    // back.
    EXPECT_EQ(std::filesystem::read_symlink(file), target);
    std::filesystem::remove(file);
  }
  // The whole folder may lie there.
  std::filesystem::create_directory_symlink(folder / "away", folder / "link");
  EXPECT_EQ(KeptSecret(folder / "link" / "player.secret"), "");
}

TEST_F(Secret, AFullDiskIsToldAndLeavesNothingHalfWritten) {
  TakeFileNews();
  // Writing beyond the size limit raises SIGXFSZ, which ends the process by default; ignored, it
  // lets the write fail with an error.
  const auto signalled = signal(SIGXFSZ, SIG_IGN);
  rlimit room{};
  getrlimit(RLIMIT_FSIZE, &room);
  // Only the soft limit drops to 0. The hard one stays, or the process might not be allowed to
  // raise the limit again.
  const rlimit none{0, room.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  const std::string made = KeptSecret(file);
  // Lifted before the checks, as the limit also holds for whatever the test program itself writes
  // to files.
  setrlimit(RLIMIT_FSIZE, &room);
  signal(SIGXFSZ, signalled);
  // A secret is returned even though it couldn't be stored.
  EXPECT_EQ(made.size(), Old.size());
  EXPECT_EQ(TakeFileNews().size(), 1u);
  EXPECT_TRUE(std::filesystem::is_empty(folder));
}

}  // namespace
}  // namespace Engine
