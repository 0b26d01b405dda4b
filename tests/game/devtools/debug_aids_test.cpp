/*
 * Checks the developer aids against real game objects: the list of placed faces, the preview of
 * the next shop, the answer to each debug key, the monitor of the notice feed and the reset of
 * high scores. Most checks read text, either returned by a call or written to the log. The log is
 * shared by whatever runs, so a test empties it with Take before the step it wants to judge.
 */
#include "game/devtools/debug_aids.h"

#include <SDL.h>

#include "engine/base/random.h"
#include "engine/input/window_feed.h"
#include "engine/storage/paths.h"
#include "engine/widgets/build.h"
#include "game/devtools/effect_logger_memory_monitor.h"
#include "game/devtools/shop_modifier_debugger.h"
#include "game/faces/dice_face_database.h"
#include "game/flow/memory_manager.h"
#include "game/persistence/save_system.h"
#include "game/ui/feed/effect_activation_logger.h"
#include "tests/game/flow/paper_run.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;

namespace {

TEST_F(TableFixture, TheListOfFacesNamesThoseThatSpeakToTheShop) {
  DiceInstanceData& die = AddDie();
  die.SetDiceId(1);
  Place(Face("Plain", 1), die, 0);
  Place(*DiceFaceDatabase::Instance().GetFaceByID("VelvetRope"), die, 4);
  // The plain face counts in the total of two but gets no line of its own, as only faces with a
  // shop modifier are listed. The side is the index given to Place, so 4 stays 4.
  EXPECT_EQ(ListAllActiveFaces(),
            "=== All Active Faces ===\n🔧 Velvet Rope - ExcludeCommons - Dice: 1, Side: 4\n"
            "=== Total: 2 faces, 1 shop modifiers ===");
}

TEST_F(TableFixture, LookingIntoTheNextShopChangesNothingInTheRun) {
  const auto before = Engine::RulesRandom().AsSeed();
  const std::string offers = TestShopGeneration();
  // Equal offers twice in a row show that a look uses nothing up. The generator's state is
  // compared as well, since a single number drawn here would change the throws and shops that
  // follow.
  EXPECT_EQ(TestShopGeneration(), offers);
  EXPECT_EQ(Engine::RulesRandom().AsSeed(), before);
}

// Works on whichever world is current, so the caller has to make one first. Each key must leave at
// least one line in the log, and no line above or below Info.
void ExpectAnswers() {
  auto& world = Engine::World::Current();
  if (!SaveSystem::Find()) world.Create("Records").Add<SaveSystem>();
  MemoryManager::EnsureExists();
  AddDebugAids();
  // F1 is there from the start.
  for (const SDL_Scancode code :
       {SDL_SCANCODE_F2, SDL_SCANCODE_F3, SDL_SCANCODE_F4, SDL_SCANCODE_F5, SDL_SCANCODE_F6, SDL_SCANCODE_F7,
        SDL_SCANCODE_F8, SDL_SCANCODE_F9, SDL_SCANCODE_F10, SDL_SCANCODE_F11, SDL_SCANCODE_F12, SDL_SCANCODE_INSERT,
        SDL_SCANCODE_HOME, SDL_SCANCODE_END, SDL_SCANCODE_DELETE, SDL_SCANCODE_PAGEUP, SDL_SCANCODE_PAGEDOWN,
        SDL_SCANCODE_R, SDL_SCANCODE_T}) {
    // Drops what the set-up or the key before has logged, which would otherwise pass for this
    // key's answer.
    Engine::Log::Take();
    SDL_Keysym key{};
    key.scancode = code;
    key.sym = SDL_GetKeyFromScancode(code);
    // Press and release arrive in the same frame, so no key is still held when the next one has
    // its turn.
    for (auto kind : {Engine::Feed::Kind::Press, Engine::Feed::Kind::Release})
      Engine::Input::Current().Add({kind, "<Keyboard>/" + Engine::KeyName(key)});
    world.RunFrame(0.02f);
    const auto lines = Engine::Log::Take();
    EXPECT_FALSE(lines.empty()) << "key " << Engine::KeyName(key);
    for (const auto& line : lines) EXPECT_EQ(line.level, Engine::Log::Level::Info) << line.text;
  }
}

TEST(DebugAids, EveryKeyHasAnAnswerWithAndWithoutARun) {
  {
    // This world ends with its block, before the run below sets up its own.
    Engine::World menu;
    ExpectAnswers();
  }
  PaperRun run;
  ExpectAnswers();
}

TEST_F(TableFixture, CardsThatDontLeaveTheFeedAreWarnedOf) {
  BuildFeed(Engine::AddCanvas("Table"));
  auto& monitor = Add<EffectLoggerMemoryMonitor>();
  monitor.activeNotificationsThreshold = 2;
  for (const char* name : {"A", "B", "C"}) {
    // Checked with 0, 1 and 2 notices raised, before the third goes over the threshold of 2.
    EXPECT_TRUE(monitor.ValidateSystemIntegrity().ends_with("no issues found!"));
    OnFaceNotice().Raise({.faceName = name});
  }
  Engine::Log::Take();
  world.RunFrame(0.02f);
  EXPECT_EQ(Engine::Log::Take().at(0).text,
            "[EffectLoggerMemoryMonitor] Active notifications (3) exceeds threshold (2)!");
  // A hundred frames of 0.02 make two seconds, in which the cards leave the feed. The active count
  // falls to 0 while the peak stays at 3.
  for (int frame = 0; frame < 100; ++frame) world.RunFrame(0.02f);
  EXPECT_NE(monitor.GetStatistics().find("Active Notifications: 0\n  Peak Active Notifications: 3"), std::string::npos);
  EXPECT_TRUE(monitor.ValidateSystemIntegrity().ends_with("no issues found!"));
}

TEST(DebugAids, AResetTakesTheHighScoresAndNothingElse) {
  // Has to come before the save system is made, so that no records of an earlier test are found on
  // disk.
  std::filesystem::remove_all(Engine::UserFolder());
  Engine::World world;
  auto& records = world.Create("Records").Add<SaveSystem>();
  records.UpdateGameStat([](GameStatsSaveData& stats) {
    stats.highestRollScoreEver = stats.highestMoneyEarnedAllTime = stats.highestMoneyEarnedThisSeason = 50;
    stats.totalRolls = 7;
  });
  ResetHighScores();
  const GameStatsSaveData& stats = records.GetGameStats();
  EXPECT_EQ(stats.highestRollScoreEver + stats.highestMoneyEarnedAllTime + stats.highestMoneyEarnedThisSeason, 0);
  EXPECT_EQ(stats.totalRolls, 7);
}

}  // namespace
