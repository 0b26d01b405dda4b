/*
 * Puts the saved records through what can befall a file: damage, loss, missing rights, a full
 * disk, a kill, a second copy of the game and other versions of it. Most tests change a Document,
 * save it and open a new one to see what is really on the disk. Beside the file lies a .backup
 * that is one save behind, and damaged content is kept under .unreadable. Log::Take() hands out
 * the messages and empties the log, so a count covers what was said since the call before.
 */
#include "game/persistence/save_system.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <fstream>
#include <regex>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/world.h"
#include "engine/storage/preferences.h"
#include "engine/storage/text_file.h"
#include "tests/engine/base/no_threads.h"

using namespace DiceGame;
using testing::ElementsAre, testing::HasSubstr, testing::StartsWith, testing::EndsWith;

namespace {

using Document = SavedDocument<GameStatsSaveData>;

void CountRoll(GameStatsSaveData& stats) { ++stats.totalRolls; }

class Records : public testing::Test {
 protected:
  // Some tests call this again inside a loop, to begin every pass with an empty folder and an
  // empty log.
  void SetUp() override {
    std::filesystem::remove_all(Engine::UserFolder());
    std::filesystem::create_directories(Engine::UserFolder());
    Engine::Log::Take();
  }

  // Writes straight into the file, past the records, so no backup is made. The stream closes with
  // the statement, and the next reader finds the whole text.
  void Write(const std::string& text) const { std::ofstream(file) << text; }
  // One roll more each time.
  static void Save(int times) {
    // Every pass opens the document anew, so it builds on what the disk holds. After Save(3) in an
    // empty folder the file counts 3 and the backup 2, and many numbers below rest on that.
    for (; times > 0; --times) {
      Document document("Statistics", "stats.sav");
      document.Update(CountRoll);
      document.SaveAndWait();
    }
  }
  // Looking is not without effect: when the file is damaged, this leaves an .unreadable beside it
  // and a message in the log.
  Count SavedRolls() const { return Document("Statistics", "stats.sav").Get().totalRolls; }

  const std::filesystem::path file = Engine::UserFolder() / "stats.sav";
};

// Starts the game's record keeping, and ends it as the program does.
class Session {
 public:
  // Changes that are still unsaved when the session ends are written as its world is destroyed, so
  // a test has to close one session before it opens the next.
  Session() { records = &world.Create("Records").Add<SaveSystem>(); }
  SaveSystem* operator->() const { return records; }
  void Wait(double seconds) {
    // This is time in the world, not on the clock. As 0.1 has no exact binary form, Wait(1) keeps
    // a tiny remainder after ten steps and runs an eleventh frame.
    for (; seconds > 0; seconds -= 0.1) world.RunFrame(0.1f);
  }
  // The disk has a time of its own.
  bool WaitFor(const std::function<bool()>& isDone) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    // The question comes before the first frame, and a frame runs between one question and the
    // next, so that retries which depend on world time get their turn. The 20 seconds are real
    // ones and merely keep a failure from hanging.
    for (; std::chrono::steady_clock::now() < end; Wait(0.1))
      if (isDone()) return true;
    return false;
  }

 private:
  Engine::World world;
  // The world owns it, so it is valid as long as the session.
  SaveSystem* records;
};

using Json = Engine::SavedRecord::Json;

// Reads the saved fields into a fresh record, writes that out again and compares field by field.
// The loop goes over the old fields, so additional new ones do no harm.
template <class Record>
void ExpectToKeep(const Json& saved) {
  Record record;
  EXPECT_TRUE(record.Read(saved));
  Json now;
  record.Write(now);
  // For a key that is missing, now[key] yields null, which differs from the saved value and so
  // reports the lost field.
  for (const auto& [key, value] : saved.items()) EXPECT_EQ(now[key], value) << key;
}

// Later versions add what they like. A field that is gone, or has another name, costs players what they had in it.
TEST_F(Records, WhatTheFirstVersionHasSavedStays) {
  const Json saved = Json::parse(*Engine::ReadText(Engine::AssetPath("../tests/game/persistence/first_version.json")));
  ExpectToKeep<AchievementSaveData>(saved["achievements"]);
  ExpectToKeep<TutorialSaveData>(saved["tutorials"]);
  ExpectToKeep<GameStatsSaveData>(saved["stats"]);
}

TEST_F(Records, AFreshRecordHasItsFieldsInTheirOrder) {
  Json json;
  GameStatsSaveData().Write(json);
  const std::string text = json.dump();
  EXPECT_THAT(text, StartsWith(R"({"totalPipsEarned":0,"totalPipsSpent":0,)"));
  // A minimum starts at the largest 32-bit int, so that the first real value is below it.
  EXPECT_THAT(text, HasSubstr(R"("minDiceUsedForTable":2147483647,)"));
  EXPECT_THAT(text, HasSubstr(R"("currentScore":0,"currentTable":1,"currentDebt":1,)"));
  EXPECT_THAT(text, EndsWith(R"("vigMigrationApplied":false})"));
}

TEST_F(Records, EverythingIsThereAgainAtTheNextStart) {
  {
    Session session;
    session->UpdateGameStat(CountRoll);
    session->MarkTutorialAsViewed("SplashScreen");
    // Marked twice on purpose: the list must hold the ID once.
    session->MarkTutorialAsViewed("SplashScreen");
    session->MarkGoldFaceAsDiscovered("Fire");
    session->MarkIllegalFaceAsDiscovered("Counterfeit");
    AchievementProgress progress;
    progress.achievementID = "strike_gold";
    progress.isUnlocked = true;
    session->UpdateAchievementProgress(progress);
    // A later report that says "not unlocked" must not take the achievement back.
    progress.isUnlocked = false;
    session->UpdateAchievementProgress(progress);
  }
  Session next;
  EXPECT_EQ(next->GetGameStats().totalRolls, 1);
  EXPECT_THAT(next->GetTutorialData().viewedTutorialIDs, ElementsAre("SplashScreen"));
  EXPECT_TRUE(next->GetGameStats().IsGoldFaceDiscovered("Fire"));
  EXPECT_TRUE(next->GetGameStats().IsIllegalFaceDiscovered("Counterfeit"));
  EXPECT_TRUE(next->GetAchievementData().GetProgress("strike_gold")->isUnlocked) << "what is earned stays so";
  EXPECT_TRUE(Engine::Log::Take().empty());
}

TEST_F(Records, WhoDeletesEverythingBeginsAsAStranger) {
  {
    Session session;
    session->UpdateGameStat(CountRoll);
    session->MarkTutorialAsViewed("Shop");
    session->SaveAllData();
    // Had the old count survived in the file or in a backup, the roll after this would make it 2
    // instead of 1.
    session->DeleteAllData();
    session->UpdateGameStat(CountRoll);
  }
  Session session;
  EXPECT_EQ(session->GetGameStats().totalRolls, 1);
  EXPECT_FALSE(session->HasViewedTutorial("Shop"));
}

TEST_F(Records, ChangesAreOnTheDiskWithinASecond) {
  Session session;
  session->UpdateGameStat(CountRoll);
  session.Wait(1);
  // No frame runs from here on, so the save must have been started during Wait(1). The loop merely
  // gives the writing its time.
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (SavedRolls() == 0 && std::chrono::steady_clock::now() < end) std::this_thread::yield();
  EXPECT_EQ(SavedRolls(), 1);
}

TEST_F(Records, ASettingThatTheDiskRefusesIsTriedAgainWithoutTheNextOne) {
  const std::filesystem::path settings = Engine::UserFolder() / "preferences.json";
  const std::filesystem::path obstacle = settings.string() + ".new";
  // A folder with something in it can be neither opened as a file nor cleared away by a plain
  // remove, so the new preferences find their place taken.
  std::filesystem::create_directories(obstacle / "something");
  Engine::Preferences::Current() = Engine::Preferences(settings);
  Session session;
  Engine::Preferences::Current().SetInteger("fps", 30);
  EXPECT_TRUE(session.WaitFor([] { return !Engine::Log::Take().empty(); }));
  std::filesystem::remove_all(obstacle);
  // Nothing is set again after the failure: the value from before has to reach the disk by itself.
  EXPECT_TRUE(session.WaitFor([&] { return std::filesystem::exists(settings); }));
  // The preferences are shared by the whole process and would carry this path into the tests that
  // follow.
  Engine::Preferences::Current() = {};
}

TEST_F(Records, DamagedEntriesAreMendedAndSoundOnesKept) {
  // The entry without an ID and the bare 7 are dropped, and of the two entries for A the later one
  // counts, which leaves one profile with 3 games won. A missing gamesPlayed is raised to the
  // games won, and negative scores become 0.
  Write(R"({"totalRolls": 5, "totalPipsEarned": "many", "serializedDiceProfileStats": [
    { "profileID": "A", "stats": { "gamesWon": 1 } }, { "profileID": "", "stats": {} }, 7,
    { "profileID": "A", "stats": { "gamesWon": 3, "bestScore": -3, "totalScore": -100 } } ]})");
  const Document document("Statistics", "stats.sav");
  EXPECT_EQ(document.Get().totalRolls, 5);
  // An ASSERT, because the next line follows the pointer for A without asking whether there is
  // one.
  ASSERT_EQ(document.Get().diceProfileStats.size(), 1u);
  const DiceProfileStats& profile = *document.Get().FindDiceProfileStats("A");
  EXPECT_EQ(profile.gamesWon, 3);
  EXPECT_EQ(profile.gamesPlayed, 3) << "nobody wins more often than he plays";
  EXPECT_EQ(profile.bestScore, 0);
  EXPECT_EQ(profile.totalScore, 0);
  EXPECT_EQ(profile.highestVigCompleted, 0) << "won before there were levels";
  EXPECT_TRUE(std::filesystem::exists(file.string() + ".unreadable")) << "nobody else can mend the rest any more";
}

// Cut in half, emptied, nonsense, another file's content, endless lists: the game starts, says so in one line, and what
// was there before the last change is still there.
TEST_F(Records, DamageCostsNoMoreThanTheLastChange) {
  // Nested 200,000 deep, this would use up the stack of any code that makes one call per bracket.
  const std::string endless = R"({"totalRolls":)" + std::string(200'000, '[') + std::string(200'000, ']') + "}";
  for (const std::string& damage :
       std::vector<std::string>{R"({"totalRolls":2,"totalPi)", "", "\x01\xff nonsense", "[1]", "{}",
                                R"({"viewedTutorialIDs":["Shop"],"saveVersion":1})", endless}) {
    // Without a fresh folder the .unreadable of the pass before would still be there, and the new
    // one would have to take another name.
    SetUp();
    Save(2);
    Write(damage);
    // The backup from before the second save holds 1. The text that is cut off still shows a 2,
    // but a file that is broken anywhere in its structure doesn't count. Neither does {}, though
    // it is valid JSON.
    EXPECT_EQ(SavedRolls(), 1) << damage.substr(0, 60);
    EXPECT_EQ(Engine::Log::Take().size(), 1u) << damage.substr(0, 60);
    EXPECT_EQ(Engine::ReadText(file.string() + ".unreadable"), damage);
  }
}

// The next version counts the same things under other names, a later one no longer knows the old names, and each may
// open what another has left.
TEST_F(Records, AFieldThatHasAnotherNameInAnotherVersionCostsNothingElse) {
  Save(3);
  const std::string before = *Engine::ReadText(file);
  // To this version the file now lacks a field it knows and has one it doesn't.
  Write(std::regex_replace(before, std::regex("totalPipsEarned\":0"), "pipsEver\":7"));
  Save(1);
  // 3 from the file and one more. Had the missing field sent the reader to the backup, which holds
  // 2, this would be 3.
  EXPECT_EQ(SavedRolls(), 4);
  EXPECT_THAT(*Engine::ReadText(file), HasSubstr(R"("pipsEver":7)"));
  EXPECT_TRUE(Engine::Log::Take().empty()) << "nothing is damaged";
}

TEST_F(Records, OfADamagedValueTheLastSoundOneCounts) {
  Save(2);
  // The dot takes a single character, so this works for counts below ten. Two values are damaged,
  // yet one message is expected for both.
  Write(std::regex_replace(*Engine::ReadText(file), std::regex("(totalRolls|totalGameOvers)\":."), "$1\":null"));
  EXPECT_EQ(SavedRolls(), 1);
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
  Save(1);
  // The value from the backup, 1, is what the next change builds on.
  EXPECT_EQ(SavedRolls(), 2);
}

// What stands for it comes from before the last change, and from then on out of this copy's memory.
TEST_F(Records, WhatWasMendedInAListStaysMended) {
  const auto achievements = Engine::UserFolder() / "achievements.sav";
  // Two sessions, so that there is a backup with something in it. It knows strike_gold, while
  // frugal is in the newer file alone.
  for (int start = 0; start < 2; ++start) {
    Session session;
    session->UpdateGameStat([](GameStatsSaveData& stats) {
      stats.discoveredGoldFaceIDs = {"Fire"};
      stats.UpdateProfile("Classic", [](DiceProfileStats& profile) { profile.gamesWon = 3; });
    });
    AchievementProgress progress;
    progress.achievementID = start == 0 ? "strike_gold" : "frugal";
    progress.isUnlocked = true;
    session->UpdateAchievementProgress(progress);
  }
  // The lookahead picks the 3 that stands directly before gamesLost, which is the number of games
  // won, and leaves any other 3 alone.
  Write(std::regex_replace(*Engine::ReadText(file), std::regex("\"Fire\"|3(?=,\"gamesLost)"), "null"));
  // One "true" of the two becomes a string, so one achievement is damaged and the other stays
  // sound.
  const std::string damaged = std::regex_replace(*Engine::ReadText(achievements), std::regex("true"), "\"true\"",
                                                 std::regex_constants::format_first_only);
  std::ofstream(achievements) << damaged;
  // The second start reads what the first has saved, so what was mended must have gone into the
  // file and not just into memory.
  for (int start = 0; start < 2; ++start) {
    Session session;
    EXPECT_TRUE(session->GetGameStats().IsGoldFaceDiscovered("Fire"));
    EXPECT_EQ(session->GetGameStats().FindDiceProfileStats("Classic")->gamesWon, 3);
    EXPECT_TRUE(session->GetAchievementData().GetProgress("strike_gold")->isUnlocked);
    // The backup doesn't know this one: taking the whole backup instead of the damaged entry would
    // lose it.
    EXPECT_TRUE(session->GetAchievementData().GetProgress("frugal")->isUnlocked) << "the last one that was earned";
    // Both records are changed, to have them saved again before the next start.
    session->UpdateGameStat(CountRoll);
    session->UpdateAchievementProgress({});
  }
}

// A player may keep his records on another disk, and leave a link in their place.
TEST_F(Records, ALinkStaysALinkAlsoWhileItsTargetIsAway) {
  const std::filesystem::path disk = Engine::UserFolder() / "disk", away = Engine::UserFolder() / "away";
  std::filesystem::create_directories(disk);
  std::filesystem::create_symlink(disk / "stats.sav", file);
  Document fresh("Statistics", "stats.sav");
  // A link that leads nowhere is worth a message, unlike a file that simply isn't there at a first
  // start.
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
  std::ofstream(disk / "stats.sav") << "{}";
  Save(2);

  // With the folder gone the link hangs in the air. No backup is found either, so the document
  // counts from 0 and its roll makes 1. Saving must not put a plain file in the place of the link.
  std::filesystem::rename(disk, away);
  Document document("Statistics", "stats.sav");
  document.Update(CountRoll);
  document.SaveAndWait();
  EXPECT_EQ(document.Get().totalRolls, 1);
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
  std::filesystem::rename(away, disk);
  document.SaveAndWait();
  // The roll that was held back is added to the 2 that the file has, rather than replacing them
  // with 1.
  EXPECT_EQ(SavedRolls(), 3);
  EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST_F(Records, AMissingFileCostsNoMoreThanTheLastChange) {
  Save(3);
  std::filesystem::remove(file);
  EXPECT_EQ(SavedRolls(), 2);
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
}

// These rights hold while this lives, also for an administrator.
class Rights {
 public:
  explicit Rights(std::map<std::filesystem::path, mode_t> rights) : rights(std::move(rights)) {
    for (const auto& [place, mode] : this->rights) chmod(place.c_str(), mode);
    // File modes don't hold back user 0, so such a run takes on another user ID. This comes after
    // chmod, which the other user would not be allowed to do.
    if (user == 0) isSomebodyElse = seteuid(65534) == 0;
  }
  ~Rights() {
    // The way back goes in reverse: first the old user, then the modes. If the user can't be
    // restored, all later tests would run with the wrong rights, hence the abort.
    if (isSomebodyElse && seteuid(user) != 0) std::abort();
    for (const auto& [place, mode] : rights) chmod(place.c_str(), 0755);
  }

 private:
  std::map<std::filesystem::path, mode_t> rights;
  // Set before the body of the constructor runs, so it is the ID from before the switch.
  uid_t user = geteuid();
  bool isSomebodyElse = false;
};

TEST_F(Records, WithoutAThreadTheyWaitForTheNextOne) {
  {
    Document document("Statistics", "stats.sav");
    for (const bool isThreadLeft : {false, true}) {
      // The guard lives for one pass. In the first, Save() finds no thread to write with, in the
      // second it does, and both rolls have to be on the disk when the document is gone.
      const auto moment = isThreadLeft ? nullptr : std::make_unique<Engine::NoThreads>();
      document.Update(CountRoll);
      document.Save();
    }
  }
  EXPECT_EQ(SavedRolls(), 2);

  // This time it stays until the end of the test, so SaveAndWait() has to manage without any
  // thread.
  const Engine::NoThreads moment;
  Save(1);
  EXPECT_EQ(SavedRolls(), 3);
}

TEST_F(Records, AProtectedFolderKeepsNobodyFromHisBackup) {
  Save(3);
  std::filesystem::remove(file);
  // 0555 allows reading the folder but not creating or renaming anything in it, so the backup can
  // be read but not put back in the place of the file.
  auto protection = std::make_unique<Rights>(std::map<std::filesystem::path, mode_t>{{Engine::UserFolder(), 0555}});
  Document document("Statistics", "stats.sav");
  EXPECT_EQ(document.Get().totalRolls, 2);
  protection.reset();
  document.Update(CountRoll);
  document.SaveAndWait();
  EXPECT_EQ(SavedRolls(), 3);
}

// As after a copy that an administrator has made.
TEST_F(Records, WhatCantBeReadIsLeftAloneAndCountsAgainOnceItCan) {
  const std::filesystem::path backup = file.string() + ".backup";
  for (const bool isFileGone : {false, true}) {
    SetUp();
    Save(3);
    if (isFileGone) std::filesystem::remove(file);
    const auto before = Engine::ReadText(file), backupBefore = Engine::ReadText(backup);
    // The folder stays open to everybody, and just the reading of the files is refused. Replacing
    // them by a rename would therefore succeed, which is what the comparison below guards against.
    auto rights = std::make_unique<Rights>(
        std::map<std::filesystem::path, mode_t>{{Engine::UserFolder(), 0777}, {file, 0}, {backup, 0}});
    Document document("Statistics", "stats.sav"), idle("Statistics", "stats.sav");
    EXPECT_EQ(Engine::Log::Take().size(), 1u) << "the same command helps both";
    document.Update(CountRoll);
    for (int save = 0; save < 3; ++save) document.SaveAndWait();
    // Nothing could be read, so this document started from 0, and its one roll waits through three
    // saves that leave the files alone.
    EXPECT_EQ(document.Get().totalRolls, 1) << "the game goes on";
    EXPECT_TRUE(Engine::Log::Take().empty());
    rights.reset();
    // Compared after the rights are back, as the test itself couldn't read the files before.
    EXPECT_EQ(Engine::ReadText(file), before);
    EXPECT_EQ(Engine::ReadText(backup), backupBefore);
    idle.SaveAndWait();
    // It has no change of its own, yet saving makes it read again: 3 from the file, or 2 from the
    // backup where the file is gone.
    EXPECT_EQ(idle.Get().totalRolls, isFileGone ? 2 : 3);
    document.SaveAndWait();
    // The waiting roll comes on top of what was found: 3 + 1, or 2 + 1.
    EXPECT_EQ(SavedRolls(), isFileGone ? 3 : 4);
  }
}

TEST_F(Records, WhatANewerVersionOfTheGameCountsStaysInTheFile) {
  Json newer;
  GameStatsSaveData().Write(newer);
  // A key this version doesn't know stands last, and has to be there still after a load, a change
  // and a save.
  newer["totalComets"] = 7;
  Write(newer.dump());
  Document document("Statistics", "stats.sav");
  document.Update(CountRoll);
  document.SaveAndWait();
  EXPECT_EQ(SavedRolls(), 1);
  EXPECT_THAT(*Engine::ReadText(file), EndsWith(R"("totalComets":7})"));
  EXPECT_TRUE(Engine::Log::Take().empty());
}

TEST_F(Records, WhatANewerVersionHasAddedToAnAchievementOutlivesItsProgress) {
  const auto achievements = Engine::UserFolder() / "achievements.sav";
  std::ofstream(achievements) << R"({"achievements":[{"achievementID":"frugal","hint":"spend less"}]})";
  AchievementProgress progress;
  progress.achievementID = "frugal";
  SavedDocument<AchievementSaveData> first("Achievements", "achievements.sav"),
      second("Achievements", "achievements.sav");
  for (auto* copy : {&first, &second}) {
    ++progress.currentProgress;
    // Captured by value: the change may be applied again to what the file holds at the time of
    // saving, while progress goes on to the next number.
    copy->Update([progress](AchievementSaveData& data) { data.SetProgress(progress); });
    copy->SaveAndWait();
  }
  // The hint stood behind the ID and now stands before it: the content of an unknown field is
  // kept, not its place.
  EXPECT_THAT(*Engine::ReadText(achievements), HasSubstr(R"("hint":"spend less","achievementID":"frugal")"));
  EXPECT_THAT(*Engine::ReadText(achievements), HasSubstr(R"("currentProgress":2)"));
}

TEST_F(Records, ABackupThatIsDamagedAsWellEndsInAFreshRecord) {
  const std::string backup = file.string() + ".backup";
  Write("nonsense");
  // Both names lead to one and the same file, so file and backup are damaged alike.
  std::filesystem::create_hard_link(file, backup);
  EXPECT_EQ(SavedRolls(), 0);
  Write("nonsense");
  std::ofstream(backup) << "more of it";
  EXPECT_EQ(SavedRolls(), 0);
  EXPECT_EQ(Engine::Log::Take().size(), 2u) << "nobody says that something counts again";
  // The number shows that an earlier damaged backup is kept and not overwritten by the later one.
  EXPECT_EQ(Engine::ReadText(backup + ".unreadable2"), "more of it");
}

TEST_F(Records, WhatTheDiskRefusesIsSaidOnceAndWrittenLater) {
  Document document("Statistics", "stats.sav");
  document.Update(CountRoll);
  document.SaveAndWait();

  // A disk that is full to the last byte, as far as this program can tell.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before{};
  getrlimit(RLIMIT_FSIZE, &before);
  // No file can be written beyond 100 bytes, which is less than a record needs. As the signal is
  // ignored, such a write fails instead of ending the process. The hard limit stays, so that the
  // soft one can be raised again.
  const rlimit full{100, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  for (int save = 0; save < 3; ++save) {
    document.Update(CountRoll);
    document.SaveAndWait();
  }
  // The limit applies to the whole process, so it is lifted before the results are looked at.
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
  EXPECT_EQ(document.Get().totalRolls, 4) << "the game goes on";
  EXPECT_EQ(SavedRolls(), 1) << "the old file is whole";

  // No change since the failures: the three rolls that were refused are still waiting and make 1 +
  // 3.
  document.Save();
  document.SaveAndWait();
  EXPECT_EQ(SavedRolls(), 4);
}

TEST_F(Records, TwoCopiesOfTheGameCountTogetherAndKeepTheirOwnRuns) {
  Document first("Statistics", "stats.sav"), second("Statistics", "stats.sav");
  for (int round = 1; round <= 3; ++round)
    for (Document* copy : {&first, &second}) {
      // Rolls add up over both copies, 3 + 3. The score of the run stays with its copy, 3 times 10
      // and 3 times 20, and the highest score is the larger of the two, 60.
      copy->Update([points = copy == &first ? 10 : 20](GameStatsSaveData& stats) {
        ++stats.totalRolls;
        stats.run.score += points;
        stats.highestRollScoreEver = std::max<Count>(stats.highestRollScoreEver, stats.run.score);
      });
      copy->SaveAndWait();
    }
  EXPECT_EQ(second.Get().totalRolls, 6);
  EXPECT_EQ(first.Get().run.score, 30);
  EXPECT_EQ(second.Get().run.score, 60);
  EXPECT_EQ(second.Get().highestRollScoreEver, 60);

  std::filesystem::remove(file);
  first.Update(CountRoll);
  first.SaveAndWait();
  // The first copy saved for the last time in round three, before the second did, so it knows 2 +
  // 2 + 1 = 5 rolls and adds one.
  EXPECT_EQ(SavedRolls(), 6) << "a file that is gone costs nothing that this copy knows";
}

// The second copy finds the first in the middle of a change, as if it had been stopped there.
TEST_F(Records, ACopyThatHasStoppedHoldsUpNobodyAndLosesNothingWhenItGoesOn) {
  const Engine::KeptFile first("Statistics", file), second("Statistics", file);
  EXPECT_TRUE(first.Change([&](Engine::KeptFile::Json& json) {
    // The second change happens inside the first, which then has to run again on the new content.
    // That time the key is there, which ends the nesting, and "second" comes out before "first".
    if (!json.contains("second")) second.Change([](auto& other) { other["second"] = 2; });
    json["first"] = 1;
  }));
  EXPECT_EQ(first.Read().dump(), R"({"second":2,"first":1})");
  EXPECT_EQ(Engine::Log::Take().size(), 1u);
}

// A game that saves one change after another, and tells of each that is done, until it is killed.
class SavingGame {
 public:
  explicit SavingGame(std::string name) : name(std::move(name)) {
    int pipes[2];
    if (pipe(pipes) != 0) throw std::runtime_error("no pipe");
    process = fork();
    // The child stays in Save() for good and never returns into the test.
    if (process == 0) Save(pipes[1]);
    // The child must be the one holder of the writing end. Were it open here too, or in a game
    // forked later, Kill() would wait forever for the end of the pipe.
    close(pipes[1]);
    told = pipes[0];
  }
  // Blocks until the child has told of a save, so the file exists from then on.
  void WaitForSave() { ASSERT_EQ(read(told, &done, sizeof(done)), sizeof(done)); }
  // Answers the last save that was done.
  Count Kill() {
    kill(process, SIGKILL);
    // The process has to be gone before anybody looks at its file.
    waitpid(process, nullptr, 0);
    // Reads what is left in the pipe, so that done ends up as the last number told. After that the
    // pipe is at its end and read() answers 0.
    while (read(told, &done, sizeof(done)) == sizeof(done)) {
    }
    close(told);
    return done;
  }

 private:
  [[noreturn]] void Save(int tell) const {
    Document document("Statistics", name);
    for (;;) {
      document.Update(CountRoll);
      document.SaveAndWait();
      // Told after the save has finished, so a number in the pipe is a promise that it is on the
      // disk.
      const Count saved = document.Get().totalRolls;
      // Leaves without the cleanup that the child has inherited from the test program.
      if (write(tell, &saved, sizeof(saved)) != sizeof(saved)) _exit(1);
    }
  }

  std::string name;
  pid_t process;
  int told;
  Count done = 0;
};

TEST_F(Records, AKillAtAnyMomentLosesNothingThatWasSaved) {
  constexpr int Games = 16;
  constexpr Count Saves = 1000;
  // A fixed seed, so the pauses are the same in every run, though the exact moment of a kill is
  // not.
  Engine::Random moment(1);
  for (Count saves = 0; saves < Saves;) {
    std::deque<SavingGame> games;
    for (int i = 0; i < Games; ++i) games.emplace_back(fmt::format("{}.sav", i));
    for (SavingGame& game : games) game.WaitForSave();
    std::this_thread::sleep_for(std::chrono::milliseconds(moment.Range(0, 100)));
    // The files live on from round to round and their counts go on growing, so the sum is taken
    // anew instead of added to. The rounds end once the 16 files together hold 1000 saves.
    saves = 0;
    for (int i = 0; i < Games; ++i) {
      const Count done = games[i].Kill();
      const Count found = Document("Statistics", fmt::format("{}.sav", i)).Get().totalRolls;
      // The last one may be on the disk, but not told yet.
      ASSERT_TRUE(found == done || found == done + 1) << found << " of " << done;
      saves += found;
    }
  }
  EXPECT_TRUE(Engine::Log::Take().empty());
}

}  // namespace
