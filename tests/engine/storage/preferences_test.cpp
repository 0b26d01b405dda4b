#include "engine/storage/preferences.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

class PreferencesFile : public testing::Test {
 protected:
  void SetUp() override { Log::Take(); }
  void TearDown() override { std::filesystem::remove_all(folder); }

  std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("vantelo_preferences_" + std::to_string(getpid()));
  std::filesystem::path file = folder / "deeper" / "preferences.json";
};

TEST_F(PreferencesFile, FlushedValuesComeBackWithTheirTypes) {
  Preferences written(file);
  written.SetText("name", "Ada \xff");
  written.SetInteger("fps", -1);
  written.SetFloat("volume", 1.0f);
  written.SetFloat("third", 1.0f / 3);
  written.SetInteger("gone", 1);
  written.Delete("gone");
  ASSERT_TRUE(written.Flush());

  const Preferences read(file);
  EXPECT_EQ(read.GetText("name"), "Ada \xEF\xBF\xBD");
  EXPECT_EQ(read.GetInteger("fps", 60), -1);
  EXPECT_EQ(read.GetFloat("volume", 0.5f), 1.0f);
  EXPECT_EQ(read.GetFloat("third"), 1.0f / 3);
  EXPECT_EQ(read.GetInteger("volume", 7), 7) << "another type gives the default";
  EXPECT_EQ(read.GetInteger("gone", 7), 7);
}

TEST_F(PreferencesFile, UnreadableFilesAreAllKeptAsideWithOneWarningEach) {
  for (const std::string broken : {"{ \"fps\": 6", "[1, 2]", ""}) {
    ASSERT_TRUE(ReplaceText(file, broken));
    Preferences preferences(file);
    EXPECT_EQ(Log::Take().size(), 1u);
    EXPECT_EQ(preferences.GetInteger("fps", 60), 60);
    EXPECT_TRUE(preferences.Flush());
  }
  EXPECT_EQ(ReadText(file.string() + ".unreadable"), "{ \"fps\": 6");
  EXPECT_EQ(ReadText(file.string() + ".unreadable2"), "[1, 2]");
  EXPECT_EQ(ReadText(file.string() + ".unreadable3"), "");
}

TEST_F(PreferencesFile, AFailedFlushLeavesTheOldFile) {
  Preferences preferences(file);
  preferences.SetInteger("fps", 60);
  ASSERT_TRUE(preferences.Flush());
  std::filesystem::create_directory(file.string() + ".new");
  preferences.SetInteger("fps", 30);
  EXPECT_FALSE(preferences.Flush());
  EXPECT_EQ(Preferences(file).GetInteger("fps"), 60);
}

}  // namespace
}  // namespace Engine
