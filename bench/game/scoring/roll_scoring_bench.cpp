/*
 * Times the scoring of one roll of six dice. The dice get their faces once, before the loop; each
 * pass then picks a side for each die, collects the passive effects for that roll and scores it.
 */
#include <benchmark/benchmark.h>

#include "engine/base/random.h"
#include "engine/objects/world.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/scoring/roll_scoring.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;
using namespace Engine;

namespace {

// Six dice full of shipped faces; each time another side of each lies up.
void ScoreSixFaces(benchmark::State& state) {
  World world;
  AddTestRun(world);
  auto& placing = FaceApplicationSystem::Instance();
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  std::vector<DiceInstanceData*> dice;
  for (int i = 0; i < 6; ++i) {
    dice.push_back(&world.Create("die").Add<DiceInstanceData>());
    // Faces are drawn independently, so one may appear on several sides.
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      placing.ApplyFaceToDice(*faces[RulesRandom().Range(0, static_cast<int>(faces.size()))], *dice[i], side);
  }

  Random random;
  // Made once and overwritten in each pass, so the loop doesn't time its allocation.
  std::vector<DiceRollResult> results(dice.size());
  std::int64_t coins = 0;
  for (auto _ : state) {
    for (size_t i = 0; i < dice.size(); ++i) results[i] = DiceRollResult(*dice[i], random.Range(0, DICE_SIDE_COUNT));
    coins += ScoreRoll(results, CollectPassiveEffects(dice, results)).Score();
  }
  // Using the sum keeps the compiler from dropping the scoring.
  benchmark::DoNotOptimize(coins);
  state.SetItemsProcessed(state.iterations());
}
BENCHMARK(ScoreSixFaces);

}  // namespace
