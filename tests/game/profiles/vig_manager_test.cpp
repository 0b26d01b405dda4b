#include "game/profiles/vig_manager.h"

#include <gmock/gmock.h>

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
  for (int win = 0; win < 2; ++win) vigs.MarkVigAsBeaten(dice[0]);
  EXPECT_TRUE(vigs.SelectVig(levels[1], dice[0]));
  EXPECT_FALSE(vigs.SelectVig(levels[2], dice[0]));
  vigs.MarkVigAsBeaten(dice[0]);
  vigs.ResetToDefault(dice[0]);
  vigs.MarkVigAsBeaten(dice[0]);
  EXPECT_THAT(beaten, testing::ElementsAre(0, 1));

  ASSERT_TRUE(vigs.SelectVig(levels[2], dice[0]));
  vigs.ValidateCurrentVigForProfile(dice[1]);
  EXPECT_EQ(vigs.GetCurrentVig().vigLevel, 0);
}

TEST(VigManagerTest, NoShippedLevelIsKinderThanTheOneBelow) {
  const auto debtPerRoll = [](const VigData& level) {
    return level.debtScalingMultiplier / static_cast<float>(4 + level.startingRoundsAdjustment);
  };
  const std::vector<VigData>& levels = VigPool::Instance().levels;
  for (size_t i = 1; i < levels.size(); ++i) {
    EXPECT_GE(levels[i].shopCostMultiplier, levels[i - 1].shopCostMultiplier) << levels[i].displayName;
    EXPECT_GE(debtPerRoll(levels[i]), debtPerRoll(levels[i - 1]) - 0.0001f) << levels[i].displayName;
  }
}

}  // namespace
