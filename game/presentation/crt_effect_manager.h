#pragma once

#include "engine/drawing/stage.h"
#include "game/persistence/game_settings.h"

namespace DiceGame {

// Lets the room look as on an old screen while the player wants it so.
class CRTEffectManager final : public Engine::Visible {
 public:
  static bool IsCRTEnabled() { return GameSettings::Instance().IsCRTEnabled(); }
  static void EnableCRT() { GameSettings::Instance().SetCRTEnabled(true); }
  static void DisableCRT() { GameSettings::Instance().SetCRTEnabled(false); }
  static void ToggleCRT() { GameSettings::Instance().SetCRTEnabled(!IsCRTEnabled()); }

  void AddTo(Engine::Picture& picture) override { picture.isOnOldScreen = IsCRTEnabled(); }
};

}  // namespace DiceGame
