#pragma once

#include <exception>
#include <string_view>

#include "engine/base/log.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// Runs a moment of a face's effect. A faulty effect is logged, and everything else goes on.
template <class Function>
void GuardEffect(const DiceFaceInstance& face, std::string_view moment, Function function) {
  try {
    function();
  } catch (const std::exception& failure) {
    Engine::Log::Error("[EffectProcessor] Error in {} for {}: {}", moment, face.Title(), failure.what());
  }
}

}  // namespace DiceGame
