/*
 * Checks the two ways to begin a run anew: holding a key for about two seconds, and calling
 * TriggerRestart directly. The fixture sets a score that a new run wipes out, and the tests step
 * time around the limit or hold input blocks to see when a restart is refused. Objects and time
 * scale are followed across the restart too.
 */
#include "game/flow/restart_system.h"

#include <gtest/gtest.h>

#include "engine/time/motion.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct Restart : testing::Test {
  Restart() {
    run.Wait(0.1f);
    ScoreSystem::Instance().SetScore(99);
  }
  // A score of 0 is the only sign of a new run here, so a test must set another score before it
  // can look for a further restart.
  bool HasRestarted() const { return ScoreSystem::Instance().GetCurrentScore() == 0; }

  PaperRun run;
};

TEST_F(Restart, HoldingTheKeyBeginsTheRunAnewAndOnlyOnce) {
  run.Down("x");
  run.Wait(1.9f);
  EXPECT_FALSE(HasRestarted());
  // 1.9 seconds were too short and 2.1 are enough, with the limit of 2 between them.
  run.Wait(0.2f);
  EXPECT_TRUE(HasRestarted());
  ScoreSystem::Instance().SetScore(99);
  run.Wait(5);
  EXPECT_FALSE(HasRestarted()) << "the key is still down";
  run.Up("x");
  run.Down("x");
  run.Wait(2.1f);
  EXPECT_TRUE(HasRestarted());
}

TEST_F(Restart, LettingGoOrBlockedInputEndsTheHold) {
  float progress = -1;
  RestartSystem::Instance().OnHoldProgressChanged.Subscribe(&GameStateManager::Instance(),
                                                            [&](float now) { progress = now; });
  run.Down("x");
  run.Wait(1.5f);
  // 1.5 of 2 seconds is 0.75; one frame adds less than 0.01, so the tolerance covers a frame or
  // two.
  EXPECT_NEAR(progress, 0.75f, 0.02f);
  run.Up("x");
  run.Wait(0.1f);
  EXPECT_EQ(progress, 0);
  run.Down("x");
  run.Wait(1.5f);
  // The block lasts as long as this variable, so it must be kept in one until the checks are done.
  const InputBlock block = GameStateManager::Instance().BlockInput();
  run.Wait(1);
  EXPECT_EQ(progress, 0);
  EXPECT_FALSE(HasRestarted());
}

TEST_F(Restart, LetsWhatOutlivesTheRunFinishItsMovement) {
  Object& survivor = run.world.Create("Survivor");
  survivor.Survive();
  bool isOver = false;
  MoveTo(survivor, Up, 0.5f).OnComplete([&] { isOver = true; });
  run.Wait(0.1f);
  ASSERT_TRUE(RestartSystem::Instance().TriggerRestart());
  run.Wait(0.5f);
  EXPECT_TRUE(HasRestarted());
  EXPECT_TRUE(isOver);
}

TEST_F(Restart, ARefusalLeavesAPausedGamePaused) {
  run.world.SetTimeScale(0);
  InputBlock first = GameStateManager::Instance().BlockInput(), second = GameStateManager::Instance().BlockInput();
  EXPECT_FALSE(RestartSystem::Instance().TriggerRestart());
  EXPECT_EQ(run.world.TimeScale(), 0);

  // Assigning an empty block gives up the first one; input stays blocked while the second is held.
  first = {};
  EXPECT_FALSE(RestartSystem::Instance().TriggerRestart()) << "one reason is left";
  second = {};
  EXPECT_TRUE(RestartSystem::Instance().TriggerRestart());
  // No frame has run since the restart was accepted, so it is still under way and a second one is
  // refused.
  EXPECT_FALSE(RestartSystem::Instance().TriggerRestart());
  run.Wait(0.1f);
  EXPECT_TRUE(HasRestarted());
  EXPECT_EQ(run.world.TimeScale(), 1);
  EXPECT_FALSE(RestartSystem::IsRestarting());
}

}  // namespace
