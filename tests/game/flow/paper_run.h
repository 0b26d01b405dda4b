#pragma once

#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "game/dice/table.h"
#include "game/faces/face_application_system.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/run_systems.h"
#include "game/flow/scene_loader.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

// A run without a picture, as fast as the processor allows.
struct PaperRun {
  static constexpr float Frame = 1 / 60.0f;

  explicit PaperRun(std::uint64_t seed = 1) {
    Engine::RulesRandom().Seed(seed);
    world.AddScene(SceneLoader::SceneNames::Game, [this] {
      world.Create("Table", nullptr, BuildTable);
      world.Create("Run", nullptr, AddRunSystems);
    });
    SceneLoader::LoadGameScene();
    world.RunFrame(Frame);
    // Nobody looks at the table between two debts.
    auto& turn = GameStateManager::Instance();
    turn.OnStateChanged.Subscribe(&turn, [&turn](GameState state) {
      if (state == GameState::TableUI) turn.StartNextRound();
    });
  }

  GameState State() const { return GameStateManager::Instance().GetCurrentState(); }
  bool IsOver() const { return State() == GameState::GameOver || State() == GameState::RunCompleted; }

  void Down(std::string key) { Engine::Input::Current().Add({Engine::Feed::Kind::Press, "<Keyboard>/" + key}); }
  void Up(std::string key) { Engine::Input::Current().Add({Engine::Feed::Kind::Release, "<Keyboard>/" + key}); }
  void Press(std::string key) {
    Down(key);
    Up(key);
  }

  // There are no buttons here.
  static void HandIn() { DiceFaceSelectionSystem::Instance().SubmitSelections(); }

  void Wait(float seconds) {
    for (; seconds > 0; seconds -= Frame) world.RunFrame(Frame);
  }
  // Nobody is there to buy anything, so shops on the way are left. False when it takes longer than any turn may.
  template <class Condition>
  bool WaitUntil(Condition condition, float longest = 60) {
    for (float waited = 0; !condition(); waited += Frame) {
      if (waited > longest) return false;
      ShopSystem::Instance().SkipShop();
      world.RunFrame(Frame);
    }
    return true;
  }
  bool WaitFor(GameState state) {
    return WaitUntil([this, state] { return State() == state; });
  }

  Engine::World world;
};

}  // namespace DiceGame
