/*
 * Builds the page of a locked profile and gathers the text of all labels in the world, to see
 * which unlock condition the page tells.
 */
#include "game/ui/menu/profile_page.h"

#include <gtest/gtest.h>

#include "engine/storage/paths.h"
#include "engine/widgets/build.h"
#include "engine/widgets/label.h"
#include "game/profiles/profile_systems.h"
#include "game/services/achievement_manager.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(ProfilePage, DiceThatWaitForATableNameTheAchievementThatIsEarnedAlready) {
  // Emptied before the profiles are set up, so that nothing saved earlier counts.
  std::filesystem::remove_all(UserFolder());
  World world;
  EnsureProfiles();
  AchievementManager::Instance().TriggerCustom("strike_gold", 1);
  DiceProfile profile;
  profile.isLocked = true;
  profile.unlockAchievement = "strike_gold";
  // A second condition, still unmet, whose text must give way to the achievement's 1/1.
  profile.unlockTableRequired = 3;
  BuildProfilePage(AddCanvas("Menu"), profile);
  std::set<std::string> texts;
  for (const Label* label : world.FindAll<Label>()) texts.insert(label->Text());
  EXPECT_TRUE(texts.contains("1/1"));
  EXPECT_FALSE(texts.contains("Complete Table 3 (Best: 0)"));
}

}  // namespace
