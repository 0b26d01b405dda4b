#pragma once

#include <map>
#include <memory>
#include <string>

namespace DiceGame {

class DiceFaceEffect;

// The effects that content may name, and how to make them. They live above this folder: game/effects/all_effects.cpp.
using EffectMaker = std::unique_ptr<DiceFaceEffect> (*)();
const std::map<std::string, EffectMaker>& AllEffects();

}  // namespace DiceGame
