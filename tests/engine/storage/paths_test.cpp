/*
 * Checks which environment variable decides the result of UserFolder. The fixture clears four of
 * them before the test and restores them afterwards, so the machine's own settings neither reach
 * the test nor get lost. The test then sets one after another, each outranking those before it.
 */
#include "engine/storage/paths.h"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace Engine;

namespace {
class UserFolderTest : public testing::Test {
 protected:
  void SetUp() override {
    for (const char* name : {"VANTELO_USER_FOLDER", "XDG_DATA_HOME", "HOME", "TMPDIR"}) {
      // nullopt marks a variable that wasn't set, so TearDown removes it again instead of leaving
      // an empty one.
      const char* value = std::getenv(name);
      before[name] = value ? std::optional<std::string>(value) : std::nullopt;
      unsetenv(name);
    }
  }
  void TearDown() override {
    for (const auto& [name, value] : before) value ? setenv(name.c_str(), value->c_str(), 1) : unsetenv(name.c_str());
  }
  std::map<std::string, std::optional<std::string>> before;
};
}  // namespace

TEST_F(UserFolderTest, TheNearestWishWins) {
  setenv("TMPDIR", "/nowhere", 1);
  EXPECT_TRUE(UserFolder().is_absolute()) << "without any wish, nor a folder for temporary files";
  setenv("HOME", "/home/ann", 1);
  EXPECT_EQ(UserFolder(), "/home/ann/.local/share/vantelo");
  // A relative path is passed over, so HOME still decides.
  setenv("XDG_DATA_HOME", "not/absolute", 1);
  EXPECT_EQ(UserFolder(), "/home/ann/.local/share/vantelo");
  setenv("XDG_DATA_HOME", "/data", 1);
  EXPECT_EQ(UserFolder(), "/data/vantelo");
  setenv("VANTELO_USER_FOLDER", "/tmp/ann", 1);
  EXPECT_EQ(UserFolder(), "/tmp/ann");
}
