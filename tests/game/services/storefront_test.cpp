/*
 * Checks that achievement names come out in capitals, with each run of other signs turned into one
 * underscore and none left at either end.
 */
#include "game/services/storefront.h"

#include <gtest/gtest.h>

using DiceGame::Storefront::GetAchievementName;

TEST(Storefront, AchievementsHaveNamesThatAnyPlatformTakes) {
  EXPECT_EQ(GetAchievementName("strike_gold"), "STRIKE_GOLD");
  EXPECT_EQ(GetAchievementName("face-fanatic 2"), "FACE_FANATIC_2");
  EXPECT_EQ(GetAchievementName(".a..b."), "A_B");
  EXPECT_EQ(GetAchievementName("---"), "");
}
