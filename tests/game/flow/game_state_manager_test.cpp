/*
 * Holds the turn's manager, a component of the run, to the rules of a state machine: refused
 * changes are silent, and changes asked for by a listener are told in order.
 */
#include "game/flow/game_state_manager.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "game/flow/run_systems.h"

using namespace DiceGame;
using enum GameState;
using testing::ElementsAre;

namespace {

class Turn : public testing::Test, public Engine::Living {
 protected:
  Turn() {
    // The rule systems are added to the object before the manager.
    world.Create("Run", nullptr, [](Engine::Object& object) {
      AddRuleSystems(object);
      object.Add<GameStateManager>();
    });
    turn = &GameStateManager::Instance();
    turn->OnStateChanged.Subscribe(this, [this](GameState to) { heard.push_back(to); });
  }

  Engine::World world;
  GameStateManager* turn = nullptr;
  std::vector<GameState> heard;
};

// Going to the current state counts as a success but is no change, so it raises no event.
TEST_F(Turn, ARefusedTransitionChangesNothing) {
  turn->TransitionToState(Rolling);
  EXPECT_FALSE(turn->TransitionToState(GameOver));
  EXPECT_TRUE(turn->TransitionToState(Rolling));
  EXPECT_EQ(turn->GetCurrentState(), Rolling);
  EXPECT_THAT(heard, ElementsAre(Rolling));
}

TEST_F(Turn, WhoAsksForTheNextStateWhileAChangeIsToldLeavesEveryoneWithTheRealOne) {
  std::vector<GameState> heardLater;
  turn->OnStateChanged.Subscribe(this, [this](GameState to) {
    if (to == Rolling) turn->TransitionToState(SelectingFace);
  });
  // Subscribed after the listener that asks for SelectingFace, so it would hear the two states in
  // reverse if the inner change were told at once.
  turn->OnStateChanged.Subscribe(this, [&](GameState to) { heardLater.push_back(to); });
  turn->TransitionToState(Rolling);
  EXPECT_EQ(turn->GetCurrentState(), SelectingFace);
  EXPECT_THAT(heard, ElementsAre(Rolling, SelectingFace));
  EXPECT_EQ(heardLater, heard);
}

}  // namespace
