#pragma once

#include <string>

#include "engine/drawing/material.h"

// Keeps materials that nobody holds any more, for whoever needs one next.
namespace DiceGame::MaterialPool {

// As std::make_shared<Material> does it, and given back by itself when its last holder lets go.
Engine::MaterialRef Get(Engine::Surface surface, Engine::Color baseColor, Engine::TextureRef baseMap = {});
void Prewarm(int count);
// Forgets those that wait.
void Clear();

size_t GetPoolSize();
std::string GetStatistics();

}  // namespace DiceGame::MaterialPool
