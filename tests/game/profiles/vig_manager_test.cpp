/*
 * Wins its way up the difficulty levels with one dice profile, then asks on behalf of another,
 * since progress is kept for each profile. The other tests hold the shipped levels and the reading
 * of level data to their rules. The user folder is emptied before the world and the profiles are
 * set up, so nothing saved earlier can open a level.
 */
#include "game/profiles/vig_manager.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "engine/objects/world.h"
#include "engine/storage/paths.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/profiles/profile_systems.h"

using namespace DiceGame;

namespace {

TEST(VigManagerTest, EachLevelOpensWithTheFirstWinOnTheOneBelowAndOnlyForItsDice) {
  std::filesystem::remove_all(Engine::UserFolder());
  Engine::World world;
  EnsureProfiles();
  VigManager& vigs = VigManager::Instance();
  const std::vector<DiceProfile> dice = DiceProfileManager::Instance().GetUnlockedProfiles();
  const std::vector<VigData>& levels = VigPool::Instance().levels;
  std::vector<int> beaten;
  vigs.OnVigBeaten.Subscribe(&vigs, [&beaten](int level) { beaten.push_back(level); });

  EXPECT_FALSE(vigs.SelectVig(levels[1], dice[0]));
  // Both wins fall on level 0, so the second neither opens level 2 nor is announced again.
  for (int win = 0; win < 2; ++win) vigs.MarkVigAsBeaten(dice[0]);
  EXPECT_TRUE(vigs.SelectVig(levels[1], dice[0]));
  EXPECT_FALSE(vigs.SelectVig(levels[2], dice[0]));
  vigs.MarkVigAsBeaten(dice[0]);
  vigs.ResetToDefault(dice[0]);
  vigs.MarkVigAsBeaten(dice[0]);
  EXPECT_THAT(beaten, testing::ElementsAre(0, 1));

  // The win on level 1 opened this for the first profile alone, so validating for the second falls
  // back to level 0.
  ASSERT_TRUE(vigs.SelectVig(levels[2], dice[0]));
  vigs.ValidateCurrentVigForProfile(dice[1]);
  EXPECT_EQ(vigs.GetCurrentVig().vigLevel, 0);
}

TEST(VigManagerTest, NoShippedLevelIsKinderThanTheOneBelow) {
  const auto debtPerRoll = [](const VigData& level) {
    // A debt has 4 rounds before adjustment: a multiplier of 1.5 with 2 more rounds gives 1.5 / 6
    // = 0.25.
    return level.debtScalingMultiplier / static_cast<float>(4 + level.startingRoundsAdjustment);
  };
  const std::vector<VigData>& levels = VigPool::Instance().levels;
  for (size_t i = 1; i < levels.size(); ++i) {
    EXPECT_GE(levels[i].shopCostMultiplier, levels[i - 1].shopCostMultiplier) << levels[i].displayName;
    EXPECT_GE(debtPerRoll(levels[i]), debtPerRoll(levels[i - 1]) - 0.0001f) << levels[i].displayName;
  }
}

TEST(VigData, ALevelWithoutADescriptionTellsWhatItsFiguresDo) {
  VigData level;
  EXPECT_EQ(level.GetDescription(), "Normal difficulty. No special modifiers.");
  level.debtScalingMultiplier = 0.7f;
  level.startingRoundsAdjustment = -1;
  EXPECT_EQ(level.GetDescription(), "All debt amounts are 30% lower.\nStart with 1 fewer round(s) per debt.");
  level.debtScalingMultiplier = 1.5f;
  level.startingRoundsAdjustment = 2;
  EXPECT_EQ(level.GetDescription(), "All debt amounts are 50% higher.\nStart with 2 more round(s) per debt.");
}

TEST(VigData, EachLevelNeedsANameOfItsOwnAndItsPlace) {
  VigPool pool;
  // Messages count entries from 1 but vigLevel counts from 0, so the empty third entry should hold
  // 2.
  pool.Read(nlohmann::json::parse(R"({ "levels": [{ "vigID": "a" }, { "vigID": "a", "vigLevel": 1 }, {}] })"), {});
  EXPECT_THAT(pool.Validate(), testing::ElementsAre("a: vigID: used twice", "entry 3: vigID: missing",
                                                    "entry 3: vigLevel: must be 2, since each opens the next"));
}

}  // namespace
