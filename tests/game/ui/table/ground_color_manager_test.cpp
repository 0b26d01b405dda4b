/*
 * Sends the run from debt to debt and reads the two colours of the ground once they have settled.
 * The number of colour pairs comes from the manager itself, so pairs can be added without a change
 * here.
 */
#include "game/ui/table/ground_color_manager.h"

#include <gtest/gtest.h>

#include "game/run/loan_shark_system.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;

namespace {

struct GroundColors : testing::Test {
  Engine::World world;
  TestTurn& run = AddTestRun(world);
  Engine::MaterialRef felt = std::make_shared<Engine::Material>(Engine::Surface::Felt, Engine::Color{});
  GroundColorManager* ground = nullptr;

  GroundColors() {
    world.Create("Ground", nullptr, [this](Engine::Object& object) {
      ground = &object.Add<GroundColorManager>();
      ground->groundMaterial = felt;
    });
  }
  GroundColorPair At(int table, int debt) {
    LoanSharkSystem::Instance().GoToDebt(table, debt);
    // Three seconds, enough for the fade to end before the colours are read.
    for (int frame = 0; frame < 30; ++frame) world.RunFrame(0.1f);
    return ground->CurrentColorPair();
  }
};

TEST_F(GroundColors, NoTableLooksLikeAnEarlierOneBeforeAllColoursWereSeen) {
  std::vector<GroundColorPair> seen;
  for (int table = 1; table <= static_cast<int>(GroundColorManager::PairCount()); ++table) {
    const GroundColorPair colours = At(table, 1);
    // The second debt of a table must keep the colours of the first.
    EXPECT_EQ(At(table, 2), colours);
    EXPECT_EQ(std::ranges::count(seen, colours), 0) << "table " << table;
    seen.push_back(colours);
  }
  // All pairs are used up by now, so one has to come again, but not the one just seen.
  EXPECT_NE(At(static_cast<int>(seen.size()) + 1, 1), seen.back());
}

TEST_F(GroundColors, TheCollectorsFeltIsDarkRedAndFadesInAfterAMoment) {
  const GroundColorPair before = At(1, 1);
  LoanSharkSystem::Instance().GoToDebt(1, 3);
  // After 0.4 s the old colours must still be there in full.
  for (int frame = 0; frame < 4; ++frame) world.RunFrame(0.1f);
  EXPECT_EQ(ground->CurrentColorPair(), before);
  const Engine::Color red = At(1, 3).baseColor;
  // Red is more than twice as strong as green, and green equals blue, so the felt leans to no
  // other hue.
  EXPECT_GT(red.r, 2 * red.g);
  EXPECT_EQ(red.g, red.b);
}

}  // namespace
