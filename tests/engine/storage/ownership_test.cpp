/*
 * Leaves a folder of root's in a player's home and checks that the advice for getting access back
 * is right and helps. SetUp gives home to the player but not the folder inside it. Actions run
 * through AsPlayer, because root would not be stopped by the permissions.
 */
#include "engine/storage/ownership.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/storage/file_news.h"
#include "engine/storage/kept_file.h"

namespace Engine {
namespace {

constexpr uid_t Nobody = 65534;

// A player's own folder, and one in it that root has left.
class Ownership : public testing::Test {
 protected:
  void SetUp() override {
    if (geteuid() != 0) GTEST_SKIP() << "only root can leave something behind";
    std::filesystem::create_directories(left);
    Give(home, Nobody);
    // Drops news from before, so a test counts its own.
    TakeFileNews();
  }
  void TearDown() override { std::filesystem::remove_all(home); }

  static void Give(const std::filesystem::path& folder, uid_t owner) { ASSERT_EQ(chown(folder.c_str(), owner, 0), 0); }

  template <class Action>
  static auto AsPlayer(const Action& action) {
    EXPECT_EQ(seteuid(Nobody), 0);
    const auto answer = action();
    // Only the effective user was changed, so the process may still return to root.
    EXPECT_EQ(seteuid(0), 0);
    return answer;
  }

  const std::filesystem::path home = std::filesystem::temp_directory_path() / fmt::format("vantelo_own_{}", getpid());
  const std::filesystem::path left = home / "vantelo";
};

TEST_F(Ownership, TheCommandThatGivesAFolderBackIsToldOnceForAllItsFilesUntilItHasHelped) {
  const KeptFile settings("Settings", left / "settings"), statistics("Statistics", left / "statistics");
  const auto change = [&] {
    const auto count = [](KeptFile::Json& json) { json["count"] = 1; };
    // Adds up the successes: 0 when both files are refused, 2 when both are written.
    return settings.Change(count) + statistics.Change(count);
  };
  // The second round takes the folder away again after a success, and the news has to come anew.
  for (int start = 1; start <= 2; ++start) {
    Give(left, 0);
    EXPECT_EQ(AsPlayer(change), 0);
    const std::vector<FileNews> news = TakeFileNews();
    ASSERT_EQ(news.size(), 1u);
    EXPECT_THAT(news[0].text, testing::EndsWith(fmt::format("sudo chown -R nobody '{}/'", left.string())));
    Give(left, Nobody);
    EXPECT_EQ(AsPlayer(change), 2);
  }
}

TEST_F(Ownership, WhatSomebodyElseKeepsToHimselfCanBeReadAfterTheCommand) {
  std::ofstream(left / "faces.json") << "[]";
  const auto command = [this] { return HowToRead(left); };
  EXPECT_EQ(AsPlayer(command), "");
  // Closes first the folder, then the file, to everyone but root.
  for (const std::filesystem::path& closed : {left, left / "faces.json"}) {
    std::filesystem::permissions(closed, std::filesystem::perms::owner_all);
    const std::string advice = AsPlayer(command);
    ASSERT_THAT(advice, testing::HasSubstr("sudo chmod"));
    // Starts at "chmod", leaving out sudo, since the test is root already.
    EXPECT_EQ(std::system(advice.substr(advice.find("chmod")).c_str()), 0);
    EXPECT_EQ(AsPlayer(command), "");
  }
}

}  // namespace
}  // namespace Engine
