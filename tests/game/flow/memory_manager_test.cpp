/*
 * Checks when the manager cleans up and what it then forgets. Thresholds are set so low or so high
 * that the next check has to react, and frames are run until that check is due.
 */
#include "game/flow/memory_manager.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "game/look/die_side.h"

using namespace DiceGame;
using Engine::TextureRef, Engine::Texture;
namespace Log = Engine::Log;

namespace {

struct MemoryManagerTest : testing::Test {
  Engine::World world;
  MemoryManager& memory = (MemoryManager::EnsureExists(), MemoryManager::Instance());
  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.1f) world.RunFrame(0.1f);
  }
  // A cleanup takes frames to finish, so they are run until its end is told. The handler is
  // removed because it refers to a local variable.
  void CleanUp() {
    bool isOver = false;
    memory.OnCleanupCompleted.Subscribe(&memory, [&](const std::string&, std::int64_t) { isOver = true; });
    for (memory.ForceCleanup(); !isOver;) world.RunFrame(0.1f);
    memory.OnCleanupCompleted.Unsubscribe(&memory);
  }
};

TEST_F(MemoryManagerTest, OnlyWhatNobodyShowsIsForgotten) {
  TextureRef shown = Look::DieSide({"", Look::Gold});
  // A weak pointer doesn't keep the texture, so it shows whether the cache let go of it.
  std::weak_ptr<const Texture> unused = Look::DieSide({"", Look::Ivory});
  CleanUp();
  EXPECT_TRUE(unused.expired());
  EXPECT_EQ(Look::DieSide({"", Look::Gold}), shown);

  const Engine::SpriteRef held = Look::FaceTile("", Look::Gold);
  std::weak_ptr<const Engine::Sprite> seen = Look::FaceTile("", Look::Ivory);
  // An unused tile outlasts one cleanup and goes with the second, while an unused texture goes
  // with the first.
  CleanUp();
  EXPECT_FALSE(seen.expired()) << "what was just seen is soon seen again";
  CleanUp();
  EXPECT_TRUE(seen.expired());
  EXPECT_EQ(Look::FaceTile("", Look::Gold), held);
}

// The emergency threshold is one and a half times the aggressive one: 512 and 768 when adapted to
// 1000, 1024 and 1536 when not.
TEST_F(MemoryManagerTest, ShortMemoryIsCleanedMoreOftenAndTold) {
  memory.SetThresholds(1000);
  EXPECT_EQ(memory.autoAggressiveThreshold, 512);
  EXPECT_EQ(memory.emergencyThreshold, 768);
  memory.useAdaptiveThresholds = false;
  memory.SetThresholds(1000);
  EXPECT_EQ(memory.autoAggressiveThreshold, 1024);
  EXPECT_EQ(memory.emergencyThreshold, 1536);
  memory.autoAggressiveThreshold = 1;
  Wait(memory.memoryCheckInterval + 1);
  EXPECT_TRUE(memory.IsAggressiveModeEnabled());
  memory.emergencyThreshold = 1;
  // Drops what was logged so far, so that the first line is the emergency's.
  Log::Take();
  Wait(memory.memoryCheckInterval);
  EXPECT_NE(Log::Take().at(0).text.find("EMERGENCY"), std::string::npos);
}

// A threshold of 0 switches its check off.
TEST_F(MemoryManagerTest, WithoutThresholdsNothingIsChecked) {
  memory.autoAggressiveThreshold = memory.emergencyThreshold = 0;
  Wait(memory.memoryCheckInterval + 1);
  EXPECT_FALSE(memory.IsAggressiveModeEnabled());
  EXPECT_EQ(memory.GetMemoryPressure(), 0);
}

TEST_F(MemoryManagerTest, OnlyGrowthThatDoesntStopIsWarnedOf) {
  memory.memoryGrowthWarningThreshold = 4;
  std::vector<std::string> kept;
  const auto warnings = [&](int checks, size_t megabytes) {
    Log::Take();
    for (; checks > 0; --checks) {
      // Shifting by 20 turns megabytes into bytes. The strings are kept, so that the memory stays
      // in use.
      kept.emplace_back(megabytes << 20, 'x');
      Wait(memory.memoryCheckInterval);
    }
    return std::ranges::count(Log::Take(), Log::Level::Warning, &Log::Line::level);
  };
  // What counts is how long the growth lasts, not its size: 4 * 16 = 64 megabytes in four checks
  // pass, while 15 * 4 = 60 spread over fifteen give one warning.
  EXPECT_EQ(warnings(4, 16), 0) << "a full table";
  EXPECT_EQ(warnings(6, 0), 0);
  EXPECT_EQ(warnings(15, 4), 1);
}

TEST_F(MemoryManagerTest, WhoSwitchesFrequentCleanupsOffIsNotOverruled) {
  memory.autoAggressiveThreshold = 1;
  std::string heard;
  memory.OnAggressiveModeChanged.Subscribe(&memory, [&](bool isOn) { heard += isOn ? "on " : "off "; });
  Wait(memory.memoryCheckInterval + 1);
  // The threshold is still exceeded, yet the next check must not switch the mode on again.
  memory.SetAggressiveMode(false);
  Wait(memory.memoryCheckInterval + 1);
  EXPECT_EQ(heard, "on off ");
}

TEST_F(MemoryManagerTest, AComputerThatRunsShortIsHelpedOnce) {
  // With the highest possible threshold memory counts as low at each check, but three intervals
  // may start just one cleanup.
  memory.lowMemoryThreshold = std::numeric_limits<std::int64_t>::max();
  std::vector<std::string> reasons;
  memory.OnCleanupStarting.Subscribe(&memory, [&](const std::string& reason) { reasons.push_back(reason); });
  Wait(3 * memory.memoryCheckInterval + 1);
  EXPECT_EQ(reasons, std::vector<std::string>{"Emergency"});
}

}  // namespace
