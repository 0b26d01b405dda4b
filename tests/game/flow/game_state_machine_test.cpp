#include "game/flow/turn/game_state_machine.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"

using namespace DiceGame;
using enum StateKind;
using testing::ElementsAre;

namespace {

class Machine : public testing::Test, public Engine::Living {
 protected:
  Machine() {
    machine.OnStateChanged.Subscribe(this, [this](StateKind, StateKind to) { heard.push_back(to); });
  }

  GameStateMachine machine;
  std::vector<StateKind> heard;
};

TEST_F(Machine, ARefusedTransitionChangesNothing) {
  machine.TransitionTo(Rolling);
  EXPECT_FALSE(machine.TransitionTo(GameOver));
  EXPECT_TRUE(machine.TransitionTo(Rolling));
  EXPECT_EQ(machine.Current(), Rolling);
  EXPECT_THAT(heard, ElementsAre(Rolling));
}

TEST_F(Machine, WhoAsksForTheNextStateWhileAChangeIsToldLeavesEveryoneWithTheRealOne) {
  std::vector<StateKind> heardLater;
  machine.OnStateChanged.Subscribe(this, [this](StateKind, StateKind to) {
    if (to == Rolling) machine.TransitionTo(SelectingFace);
  });
  machine.OnStateChanged.Subscribe(this, [&](StateKind, StateKind to) { heardLater.push_back(to); });
  machine.TransitionTo(Rolling);
  EXPECT_EQ(machine.Current(), SelectingFace);
  EXPECT_THAT(heard, ElementsAre(Rolling, SelectingFace));
  EXPECT_EQ(heardLater, heard);
}

TEST(TurnRules, ADialogCountsAsChoosingFaces) {
  EXPECT_EQ(StateFor(GameState::SelectingFace), Dialog);
  EXPECT_EQ(RulesOf(Dialog).value, GameState::SelectingFace);
  EXPECT_EQ(StateFor(GameState::ShopOpen), Shop);
  EXPECT_EQ(StateFor(static_cast<GameState>(99)), None);
}

}  // namespace
