#pragma once

#include "engine/drawing/stage.h"
#include "game/persistence/game_settings.h"

namespace DiceGame {

// Lets the room look as on an old screen while the player wants it so.
class CRTEffectManager final : public Engine::Visible {
 public:
  void AddTo(Engine::Picture& picture) override { picture.isOnOldScreen = GameSettings::Instance().IsCRTEnabled(); }
};

}  // namespace DiceGame
