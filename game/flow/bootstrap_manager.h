#pragma once

#include <string>

#include "engine/objects/component.h"
#include "game/flow/scene_loader.h"

namespace DiceGame {

// Stands alone in the first scene: makes the systems that live as long as the program, then opens the menu.
class BootstrapManager final : public Engine::Component {
 public:
  std::string menuSceneName = SceneLoader::SceneNames::Menu;
  // Seconds until the menu loads.
  float initializationDelay = 0.1f;

  void Created() override;

 private:
  void LoadMenuScene();
};

}  // namespace DiceGame
