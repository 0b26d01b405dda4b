/*
 * Creates the long-lived systems, then opens the menu after a delay. It survives scene changes
 * like they do, so it has to remove itself once LoadMenuScene has asked for the menu.
 */
#include "game/flow/bootstrap_manager.h"

#include "engine/time/routine.h"
#include "game/flow/application_focus_handler.h"
#include "game/flow/memory_manager.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/profile_systems.h"

namespace DiceGame {

void BootstrapManager::Created() {
  GetObject().Survive();
  ApplicationFocusHandler::EnsureExists();
  MemoryManager::EnsureExists();
  Engine::World::Current().Create("SoundManager").Add<SoundManager>();
  // Profiles and settings are in place before the menu loads.
  EnsureProfiles();
  // The display mode is the player's from the first picture on.
  GameSettings::Instance();
  Engine::CallLater(this, initializationDelay, [this] { LoadMenuScene(); });
}

void BootstrapManager::LoadMenuScene() {
  Engine::World::Current().LoadScene(menuSceneName);
  GetObject().Destroy();
}

}  // namespace DiceGame
