#pragma once

namespace DiceGame {

// Tells the world all scenes of the game.
void AddScenes();

// What a started program does: the systems that live as long as it, then the menu.
void BeginAtTheStart();

// Shows every control of the interface instead of the game.
void ShowControls();
// Shows the designers' bench, where faces land together.
void ShowFaceBench();
// The game, with keys that show what happens in it.
void BeginWithTools();

}  // namespace DiceGame
