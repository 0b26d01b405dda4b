/*
 * Runs dice faces through two test benches and compares the scores. FaceSimulationRunner returns
 * the result of a round straight from the call, while TestingGameSystemsIntegrator needs frames of
 * the world and reports through OnTestComplete. Both are used after AddTestingRun has set up the
 * current world. Small made-up faces with a TestEffect check single rules, and then the whole face
 * database goes through both benches.
 */
#include "game/devtools/face_simulation_runner.h"

#include "game/devtools/testing_game_systems_integrator.h"
#include "game/faces/dice_face_database.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;

namespace {

TEST(FaceSimulationRunner, WhatAFaceGainsCountsFromTheNextRoundOnUntilAReset) {
  Engine::World world;
  AddTestingRun();
  DiceFaceData plain, grower;
  plain.coinValue = 3;
  auto effect = std::make_unique<TestEffect>();
  // Comes on top of a multiplier of one, which gives the 1.5 used below.
  effect->multiplier = 0.5f;
  // The bonus is overwritten with the number of landings, not added up. After the first landing it
  // is 1, but that round already counted 3 + 4 = 7; the second round counts 3 + 5 = 8.
  effect->onMoment = [](std::string_view moment, DiceFaceInstance& face) {
    if (moment == "landed") face.SetState<int>(DiceFaceEffect::PERMANENT_COIN_VALUE_BONUS_KEY, face.TimesLanded());
  };
  grower.coinValue = 4;
  grower.effectData = std::move(effect);
  FaceSimulationRunner runner({&plain, &grower});
  // The second pass must give the same numbers as the first. A bonus or a sum that outlived Reset
  // would raise them.
  for (int attempt = 1; attempt <= 2; ++attempt) {
    // 7 x 1.5 and halves to even; 8 x 1.5.
    EXPECT_EQ(runner.RunSimulation().totals.Score(), 10);
    EXPECT_EQ(runner.RunSimulation().totals.Score(), 12);
    EXPECT_EQ(runner.GetRoundHistory().back().cumulativeScore, 22);
    runner.Reset();
    EXPECT_TRUE(runner.GetRoundHistory().empty());
  }
}

TEST(FaceSimulationRunner, AFaultyRuleIsToldAndTheRoundGoesOn) {
  Engine::World world;
  AddTestingRun();
  DiceFaceData faulty, plain;
  auto effect = std::make_unique<TestEffect>();
  effect->onMoment = [](std::string_view moment, DiceFaceInstance&) {
    if (moment == "landed") throw std::runtime_error("no");
  };
  faulty.title = "Faulty";
  faulty.coinValue = plain.coinValue = 2;
  faulty.effectData = std::move(effect);
  FaceSimulationRunner runner({&faulty, &plain});
  // The exception costs neither face its coins: 2 + 2 = 4. Its text appears in the effect log
  // behind the title of the face.
  EXPECT_EQ(runner.RunSimulation().ToString(),
            "=== ROUND 1 RESULTS ===\nBase Score: 4\nFinal Score: 4\nCumulative Score: 4\n\nEffect Log:\n"
            "  [ERROR] Faulty: no\n");
  EXPECT_EQ(std::ranges::count(Engine::Log::Take(), Engine::Log::Level::Error, &Engine::Log::Line::level), 1);
}

TEST(FaceSimulationRunner, EveryShippedFaceLandsOnTheBench) {
  Engine::World world;
  AddTestingRun();
  int tests = 0;
  TestingGameSystemsIntegrator::Instance().OnTestComplete.Subscribe(&TestingGameSystemsIntegrator::Instance(),
                                                                    [&](auto&&...) { ++tests; });
  // Drops the lines of the set-up, so that the check at the end judges only what the faces cause.
  Engine::Log::Take();
  const FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  for (const DiceFaceData* face : faces) {
    FaceSimulationRunner runner({face, face});
    auto& run = TestingGameSystemsIntegrator::Instance();
    run.InitializeTestDice({face, face});
    for (int round = 1; round <= 4; ++round) {
      runner.RunSimulation();
      run.RunTest(round);
      // Fifty frames of 0.05 give each test 2.5 seconds to finish before the next one starts.
      for (int frame = 0; frame < 50; ++frame) world.RunFrame(0.05f);
    }
  }
  for (const auto& line : Engine::Log::Take()) EXPECT_EQ(line.level, Engine::Log::Level::Info) << line.text;
  EXPECT_EQ(tests, 4 * faces.size());
  // With an empty database the loop would check nothing and the count above would still agree, 0
  // with 0.
  EXPECT_GT(faces.size(), 100);
}

TEST(TestingGameSystemsIntegrator, FacesAreScoredAsInARunAndThoseOfAnOldTestNoMore) {
  Engine::World world;
  AddTestingRun();
  DiceFaceData two, five;
  two.title = "Two";
  two.coinValue = 2;
  five.title = "Five";
  five.coinValue = 5;
  auto& bench = TestingGameSystemsIntegrator::Instance();
  std::string heard;
  bench.OnTestComplete.Subscribe(&bench, [&](const TestResult& result) {
    heard += fmt::format("{}: {} dice {}; ", result.roundNumber, result.rollResults.size(), result.totals.Score());
  });
  bench.InitializeTestDice({&two, &two});
  bench.RunTest(1);
  // One frame only, so the first test is still under way when new dice replace the old. Its result
  // must never be heard.
  world.RunFrame(0.1f);
  bench.InitializeTestDice({&two, &five, &five});
  for (int test = 1; test <= 2; ++test) {
    bench.RunTest(test);
    for (int frame = 0; frame < 200; ++frame) world.RunFrame(0.02f);
  }
  // Each test scores 2 + 5 + 5 = 12. A leftover of the first dice would show as an extra entry,
  // another count of dice or another sum.
  EXPECT_EQ(heard, "1: 3 dice 12; 2: 3 dice 12; ");
}

}  // namespace
