#pragma once

// Goes from scene to scene. Each load replaces what isn't marked to survive; every run begins with one.
namespace DiceGame::SceneLoader {

namespace SceneNames {
inline constexpr const char* Bootstrap = "Bootstrap";
inline constexpr const char* Menu = "Menu";
inline constexpr const char* Game = "Main";
}  // namespace SceneNames

void LoadMenuScene();
void LoadGameScene();
void ReloadCurrentScene();
bool IsInMenuScene();
bool IsInGameScene();

}  // namespace DiceGame::SceneLoader
