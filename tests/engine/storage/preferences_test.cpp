/*
 * Drives Preferences against real files in a temporary folder: values are set and saved, and a
 * second object on the same path shows what reached the disk. Damage writes the file directly,
 * past the class, to stand for broken or foreign content. Taking the log empties it, so the
 * counted messages belong to the steps just before.
 */
#include "engine/storage/preferences.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"
#include "tests/engine/base/no_threads.h"

namespace Engine {
namespace {

class PreferencesFile : public testing::Test {
 protected:
  void SetUp() override { Log::Take(); }
  void TearDown() override { std::filesystem::remove_all(folder); }

  void Damage(const std::string& text) const {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
  }

  // The process id keeps test programs that run at the same time out of each other's folder.
  std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("vantelo_preferences_" + std::to_string(getpid()));
  // Neither folder exists at first, so the first save has to create them.
  std::filesystem::path file = folder / "deeper" / "preferences.json";
};

TEST_F(PreferencesFile, FlushedValuesComeBackWithTheirTypes) {
  Preferences written(file);
  // The byte FF is never valid in UTF-8; it comes back as the replacement character, whose three
  // bytes are EF BF BD.
  written.SetText("name", "Ada \xff");
  written.SetInteger("fps", -1);
  written.SetFloat("volume", 1.0f);
  written.SetFloat("third", 1.0f / 3);
  written.SetInteger("muted", 0);
  written.SetInteger("gone", 1);
  written.Delete("gone");
  ASSERT_TRUE(written.SaveAndWait());

  const Preferences read(file);
  EXPECT_EQ(read.GetText("name"), "Ada \xEF\xBF\xBD");
  EXPECT_EQ(read.GetInteger("fps", 60), -1);
  EXPECT_EQ(read.GetFloat("volume", 0.5f), 1.0f);
  EXPECT_EQ(read.GetFloat("third"), 1.0f / 3);
  // A stored whole number also serves as a float, but a stored float doesn't serve as a whole
  // number.
  EXPECT_EQ(read.GetFloat("muted", 0.5f), 0) << "by hand, nobody writes 0.0";
  EXPECT_EQ(read.GetInteger("volume", 7), 7) << "another type gives the default";
  EXPECT_EQ(read.GetInteger("gone", 7), 7);
}

TEST_F(PreferencesFile, UnreadableFilesAreAllKeptAsideWithOneWarningEach) {
  // One text is cut off, one is valid JSON but no object, and one is empty.
  for (const std::string broken : {"{ \"fps\": 6", "[1, 2]", ""}) {
    Damage(broken);
    const Preferences preferences(file);
    EXPECT_EQ(Log::Take().size(), 1u);
    EXPECT_EQ(preferences.GetInteger("fps", 60), 60);
  }
  EXPECT_EQ(ReadText(file.string() + ".unreadable"), "{ \"fps\": 6");
  // Later files are numbered from 2, so none overwrites one that was kept before.
  EXPECT_EQ(ReadText(file.string() + ".unreadable2"), "[1, 2]");
  EXPECT_EQ(ReadText(file.string() + ".unreadable3"), "");
}

TEST_F(PreferencesFile, AFailedFlushLeavesTheOldFile) {
  Preferences preferences(file);
  preferences.SetInteger("fps", 60);
  ASSERT_TRUE(preferences.SaveAndWait());
  // A folder that isn't empty occupies the name with .new, so the save can't put a file there and
  // has to fail without touching the old one.
  std::filesystem::create_directories(file.string() + ".new/something");
  preferences.SetInteger("fps", 30);
  EXPECT_FALSE(preferences.SaveAndWait());
  EXPECT_EQ(Preferences(file).GetInteger("fps"), 60);
}

// Another copy of the game keeps the disk busy.
TEST_F(PreferencesFile, NobodyWaitsForTheDiskAndTheLastValueStays) {
  Preferences preferences(file);
  // The saves are called while Change still holds the file. If Save waited for the disk here,
  // neither side could go on. Afterwards the last value, 3, is merged into what Change wrote, so
  // level survives.
  EXPECT_TRUE(KeptFile("Settings", file).Change([&](KeptFile::Json& stored) {
    for (const int value : {1, 2, 3}) {
      preferences.SetInteger("fps", value);
      preferences.Save();
    }
    stored["level"] = 4;
  }));
  EXPECT_TRUE(preferences.SaveAndWait());
  EXPECT_EQ(ReadText(file), R"({"level":4,"fps":3})");
  EXPECT_TRUE(Log::Take().empty()) << "whoever waits here is told that the other one has stopped";
}

TEST_F(PreferencesFile, WithoutAThreadWhatIsSetWaitsForTheNextOne) {
  Preferences preferences(file);
  {
    const NoThreads moment;
    preferences.SetInteger("fps", 30);
    preferences.Save();
    EXPECT_FALSE(std::filesystem::exists(file));
  }
  preferences.Save();
  // Replacing the object has to finish its pending save, since the file is read right after.
  preferences = {};
  EXPECT_EQ(ReadText(file), R"({"fps":30})");

  Preferences closing(file);
  const NoThreads moment;
  closing.SetInteger("fps", 60);
  closing.Save();
  // SaveAndWait has to succeed even though no thread can be started.
  EXPECT_TRUE(closing.SaveAndWait());
  EXPECT_EQ(ReadText(file), R"({"fps":60})");
}

TEST_F(PreferencesFile, WhatCantBeReadMayHoldEverythingAndIsLeftAlone) {
  // A folder in place of the file makes reading fail, which isn't the same as finding damaged
  // content.
  std::filesystem::create_directories(file / "something");
  Preferences preferences(file);
  // The content is unknown, so Has answers yes even for a name that was never set.
  EXPECT_TRUE(preferences.Has("name"));
  preferences.SetInteger("fps", 30);
  preferences.Save();
  EXPECT_FALSE(preferences.SaveAndWait());
  EXPECT_EQ(Log::Take().size(), 1u);
  std::filesystem::remove_all(file);
  Damage(R"({"name":"Ada"})");
  // The change was held through the failed saves and is now merged with what the file really
  // contains.
  EXPECT_TRUE(preferences.SaveAndWait());
  EXPECT_EQ(ReadText(file), R"({"name":"Ada","fps":30})");
}

TEST_F(PreferencesFile, DamageCostsOnlyTheLastChange) {
  Preferences written(file);
  for (const int value : {1, 2, 3}) {
    written.SetInteger("fps", value);
    ASSERT_TRUE(written.SaveAndWait());
  }
  Damage("{ \"fps\": ");
  // The saves wrote 1, 2 and 3; with the file damaged, the state before the last save comes back.
  EXPECT_EQ(Preferences(file).GetInteger("fps"), 2);
  EXPECT_EQ(Preferences(file).GetInteger("fps"), 2) << "also at the next start";
}

TEST_F(PreferencesFile, AnotherFilesContentIsDamageAndAChoiceTakenBackIsNone) {
  Preferences written(file);
  for (const int value : {1, 2}) {
    written.SetInteger("fps", value);
    written.SetInteger("level", 4);
    written.SetText("name", "Ada");
    ASSERT_TRUE(written.SaveAndWait());
  }
  // This is a valid object, but it has none of the saved keys, so it counts as damage and the
  // state of the first round returns.
  Damage(R"({"viewedTutorialIDs":[],"saveVersion":1})");
  EXPECT_EQ(Preferences(file).GetInteger("fps"), 1);
  written.SetInteger("fps", 3);
  ASSERT_TRUE(written.SaveAndWait());
  Damage(R"({"fps":5})");
  Preferences fromElsewhere(file);
  EXPECT_EQ(fromElsewhere.GetInteger("fps"), 5) << "a player's own copy, from before he had chosen more";
  // This removes the only key. The file left without it mustn't be taken for damage, or fps would
  // come back.
  fromElsewhere.Delete("fps");
  ASSERT_TRUE(fromElsewhere.SaveAndWait());
  EXPECT_FALSE(Preferences(file).Has("fps"));
}

TEST_F(PreferencesFile, CopiesOfTheGameChangeOnlyWhatTheySet) {
  Preferences(file).SaveAndWait();
  EXPECT_FALSE(std::filesystem::exists(file)) << "nothing was chosen";
  constexpr int Copies = 4, Changes = 25;
  std::vector<std::jthread> copies;
  for (int copy = 0; copy < Copies; ++copy)
    copies.emplace_back([this, copy] {
      // Each thread has its own object on the shared file, as separate copies of the game would. A
      // save that wrote back its whole old state would lose keys of the other threads.
      Preferences own(file);
      for (int i = 0; i < Changes; ++i) {
        own.SetInteger(fmt::format("{} {}", copy, i), i);
        EXPECT_TRUE(own.SaveAndWait());
      }
    });
  // Destroying a jthread joins it, so all 100 keys are saved before the file is read.
  copies.clear();
  const Preferences all(file);
  for (int copy = 0; copy < Copies; ++copy)
    for (int i = 0; i < Changes; ++i) EXPECT_EQ(all.GetInteger(fmt::format("{} {}", copy, i), -1), i);
}

}  // namespace
}  // namespace Engine
