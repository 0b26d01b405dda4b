/*
 * Feeds counts and custom triggers to the achievement manager and compares the events it sends. An
 * unlock is noted as its ID alone, progress as ID and current/target. Every test of the fixture
 * starts from an emptied user folder, since progress is kept in the save system and would carry
 * over. The IDs and targets are those of the shipped achievements.
 */
#include "game/services/achievement_manager.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"
#include "game/faces/dice_face_database.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_database.h"
#include "game/services/records.h"

using namespace DiceGame;
using enum AchievementType;
using testing::ElementsAre, testing::IsEmpty;

namespace {

class Achievements : public testing::Test {
 protected:
  Achievements() {
    std::filesystem::remove_all(Engine::UserFolder());
    EnsureRecords();
    manager = &AchievementManager::Instance();
    manager->OnAchievementUnlocked.Subscribe(
        manager, [this](const AchievementData& achievement) { heard.push_back(achievement.GetID()); });
    manager->OnAchievementProgressUpdated.Subscribe(
        manager, [this](const AchievementData& achievement, int current, int target) {
          heard.push_back(fmt::format("{} {}/{}", achievement.GetID(), current, target));
        });
  }
  // Hands over what was heard and empties the list, so each check sees only what came since the
  // last.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  Engine::World world;
  AchievementManager* manager;
  std::vector<std::string> heard;
};

TEST(AchievementContent, ShippedAchievementsAreSound) {
  AchievementDatabase loaded;
  // The answer is a list of problems, so empty means that the content was read well.
  EXPECT_THAT(Engine::ReadContent("achievements.json", loaded), IsEmpty());
  EXPECT_GE(loaded.achievements.size(), 40u);
}

TEST_F(Achievements, OfThrowsTheBestCountsAndOfTotalsTheLast) {
  manager->CheckAchievements(ReachRound, 3);
  // Lower than the best of 3, so nothing is told.
  manager->CheckAchievements(ReachRound, 2);
  EXPECT_THAT(Heard(), ElementsAre("overtime 3/5"));
  manager->CheckAchievements(SpendPips, 40);
  manager->CheckAchievements(SpendPips, 40);
  // Here the newest count stands, even a lower one; the second 40 was silent because it changed
  // nothing.
  manager->CheckAchievements(SpendPips, 30);
  EXPECT_THAT(Heard(), ElementsAre("big_spender 40/500", "big_spender 30/500"));
}

TEST_F(Achievements, AnAchievementIsEarnedOnceAndForGood) {
  // More than 32 bits can hold and far past the target; the progress stops at 500.
  manager->CheckAchievements(SpendPips, 5'000'000'000);
  manager->CheckAchievements(SpendPips, 10);
  manager->TriggerCustom("frugal");
  manager->TriggerCustom("frugal");
  manager->TriggerCustom("nothing of the kind");
  manager->TriggerCustom("");
  EXPECT_THAT(Heard(), ElementsAre("big_spender", "frugal"));
  EXPECT_EQ(manager->GetProgress("big_spender"), std::pair(500, 500));
  EXPECT_GT(SaveSystem::Instance().GetAchievementData().GetProgress("frugal")->unlockTimestamp, 1'700'000'000);
  EXPECT_EQ(manager->GetProgress("unknown"), std::pair(0, 1));
  EXPECT_FLOAT_EQ(manager->GetUnlockPercent(), 200.0f / static_cast<float>(manager->GetAll().size()));
}

TEST_F(Achievements, WhoHasDoneEnoughAlreadyStillEarnsIt) {
  AchievementProgress record;
  record.achievementID = "big_spender";
  // At the target but not marked as unlocked. A check that only looked for growing progress would
  // never unlock it, as 501 is cut to 500 as well.
  record.currentProgress = 500;
  SaveSystem::Instance().UpdateAchievementProgress(record);
  manager->CheckAchievements(SpendPips, 501);
  EXPECT_THAT(Heard(), ElementsAre("big_spender"));
}

TEST_F(Achievements, TheClosestOnesComeFirstAndHiddenOnesNever) {
  manager->CheckAchievements(CompleteTable, 4);
  manager->CheckAchievements(ReachRound, 4);
  manager->CheckAchievements(SpendPips, 450);
  std::vector<std::string> closest;
  for (const AchievementData* achievement : manager->GetClosestAchievements(4)) closest.push_back(achievement->GetID());
  // Ranked by share, not by count: big_spender has 450/500 = 0.9, overtime 4/5 = 0.8.
  EXPECT_THAT(closest, ElementsAre("big_spender", "halfway_house", "overtime", "paid_in_full"));
}

TEST_F(Achievements, MidasHasSeenEveryFaceInGoldThatCanBe) {
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  // Faces that can't be gold must not hold the achievement up.
  std::erase_if(faces, [](const DiceFaceData* face) { return !face->canBeGold; });
  for (const DiceFaceData* face : faces) {
    EXPECT_FALSE(manager->IsUnlocked("midas_touch"));
    // Saving the discovery is enough; the manager isn't called here.
    SaveSystem::Instance().MarkGoldFaceAsDiscovered(face->GetFaceID());
  }
  EXPECT_TRUE(manager->IsUnlocked("midas_touch"));
}

TEST(AchievementTexts, SayWhatIsToBeDoneAndHowFarItIs) {
  AchievementData achievement;
  achievement.title = "Title";
  // Ten characters are too short to be shown, so the text is made from type and target; the eleven
  // below are used as they are.
  achievement.description = "Ten chars.";
  achievement.type = CompleteDebt;
  achievement.isCumulative = true;
  EXPECT_EQ(achievement.GetObjectiveTextWithProgress(0), "Complete a debt");
  achievement.targetValue = 5;
  EXPECT_EQ(achievement.GetObjectiveTextWithProgress(2), "Complete 5 debts (2/5)");
  achievement.type = ReachScore;
  achievement.isCumulative = false;
  achievement.targetValue = 500;
  EXPECT_EQ(achievement.GetObjectiveTextWithProgress(120), "Earn $500 in one game (Best: 120)");
  achievement.description = "Eleven char";
  EXPECT_EQ(achievement.GetObjectiveText(), "Eleven char");
  achievement.isHidden = true;
  EXPECT_EQ(achievement.GetTitle(false) + achievement.GetDescription(false), "???Hidden achievement");
  EXPECT_EQ(achievement.GetTitle(true), "Title");
}

}  // namespace
