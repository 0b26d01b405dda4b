#include "engine/application/application.h"
#include "game/scenes/scenes.h"

int main() { return Engine::RunApplication("Vantelo", DiceGame::BeginAtTheStart); }
