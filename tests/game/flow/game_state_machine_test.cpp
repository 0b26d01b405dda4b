/*
 * Checks which changes of state are accepted and in what order listeners hear of them.
 */
#include "game/flow/turn/game_state_machine.h"

#include <gmock/gmock.h>

#include "tests/game/run/test_run.h"

using namespace DiceGame;
using enum GameState;
using testing::ElementsAre;

namespace {

class Machine : public testing::Test, public Engine::Living {
 protected:
  Machine() {
    machine.OnStateChanged.Subscribe(this, [this](GameState to) { heard.push_back(to); });
  }

  Engine::World world;
  TestTurn& run = AddTestRun(world);
  GameStateMachine machine;
  std::vector<GameState> heard;
};

// Asking for the current state succeeds but isn't told again, so Rolling is heard once.
TEST_F(Machine, ARefusedTransitionChangesNothing) {
  machine.TransitionTo(Rolling);
  EXPECT_FALSE(machine.TransitionTo(GameOver));
  EXPECT_TRUE(machine.TransitionTo(Rolling));
  EXPECT_EQ(machine.Current(), Rolling);
  EXPECT_THAT(heard, ElementsAre(Rolling));
}

// The listener in the middle asks for the next state while Rolling is being told. The one after it
// must still hear Rolling first; told at once, the inner change would reach it first and leave it
// with Rolling as the last state.
TEST_F(Machine, WhoAsksForTheNextStateWhileAChangeIsToldLeavesEveryoneWithTheRealOne) {
  std::vector<GameState> heardLater;
  machine.OnStateChanged.Subscribe(this, [this](GameState to) {
    if (to == Rolling) machine.TransitionTo(SelectingFace);
  });
  machine.OnStateChanged.Subscribe(this, [&](GameState to) { heardLater.push_back(to); });
  machine.TransitionTo(Rolling);
  EXPECT_EQ(machine.Current(), SelectingFace);
  EXPECT_THAT(heard, ElementsAre(Rolling, SelectingFace));
  EXPECT_EQ(heardLater, heard);
}

}  // namespace
