#pragma once

#include "game/ui/pages/page.h"

namespace DiceGame {

// Whose pictures, letters and programs the game is made with.
class CreditsPanelUI final : public Page {
 public:
  void Created() override;

 private:
  void Refresh() override {}
};

}  // namespace DiceGame
