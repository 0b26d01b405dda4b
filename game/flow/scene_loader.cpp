/*
 * Loads scenes by name and tells which one the current World is in; it keeps no state.
 */
#include "game/flow/scene_loader.h"

#include "engine/objects/world.h"

namespace DiceGame::SceneLoader {

using Engine::World;

void LoadMenuScene() { World::Current().LoadScene(SceneNames::Menu); }
void LoadGameScene() { World::Current().LoadScene(SceneNames::Game); }
// Works from whichever scene is current, as its name is asked here.
void ReloadCurrentScene() { World::Current().LoadScene(World::Current().SceneName()); }
bool IsInMenuScene() { return World::Current().SceneName() == SceneNames::Menu; }
bool IsInGameScene() { return World::Current().SceneName() == SceneNames::Game; }

}  // namespace DiceGame::SceneLoader
