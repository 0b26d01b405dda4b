/*
 * Times the lock overlay's work for one frame. Dice, faces and modifiers are set up once; the loop
 * then calls the overlay directly instead of running the world, so no other object's frame is
 * counted.
 */
#include <benchmark/benchmark.h>

#include "game/dice/dice_roll_system.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/tricks/face_lock_overlay.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;

namespace {

// Six full dice, bent by every modifier there is: what locks and dimming cost in each frame.
void LockSixDice(benchmark::State& state) {
  Engine::World world;
  AddTestRun(world);
  DiceRollSystem::Instance().numberOfDice = 6;
  DiceRollSystem::Instance().InitializeDice();
  const FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  // Runs on from die to die and wraps around: with 20 faces, the 21st side gets face 0 again.
  size_t next = 0;
  for (DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData())
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      FaceApplicationSystem::Instance().ApplyFaceToDice(*faces[next++ % faces.size()], *die, side);
  BossRoundModifierManager::Instance().ActivateModifiers(BossRoundModifierPool::Instance().availableModifiers);
  auto& locks = world.Create("locks").Add<FaceLockOverlay>();
  for (auto _ : state) locks.LateFrame();
}
BENCHMARK(LockSixDice);

}  // namespace
