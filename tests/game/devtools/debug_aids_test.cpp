#include "game/devtools/debug_aids.h"

#include "engine/storage/paths.h"
#include "game/faces/dice_face_database.h"
#include "game/persistence/save_system.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;

namespace {

TEST_F(TableFixture, TheListOfFacesNamesThoseThatSpeakToTheShop) {
  DiceInstanceData& die = AddDie();
  die.SetDiceId(1);
  Place(Face("Plain", 1), die, 0);
  Place(*DiceFaceDatabase::Instance().GetFaceByID("VelvetRope"), die, 4);
  EXPECT_EQ(ListAllActiveFaces(), "1.0 Plain\n1.4 Velvet Rope <color=yellow>commons % 100 > 0</color>\nTotal: 2 faces");
}

TEST(DebugAids, AResetTakesTheHighScoresAndNothingElse) {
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
