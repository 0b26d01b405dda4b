#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/button.h"

namespace DiceGame {

// What the table screen sells: another die for the rest of the run, and, before the collector's debt, other plans of
// his.
class TableWorkshopUI final : public Engine::Component {
 public:
  // Seconds.
  float affordablePulseDuration = 1.5f;

  // Builds the buttons into this component's widget, which arranges them.
  void Created() override;
  void Activated() override;
  void UpdateAllButtons();

 private:
  void UpdateBuyDiceButton();
  void UpdateRespinModButton();
  void OnBuyDiceClicked();
  void OnRespinModClicked();
  void OnCantAffordPurchase(const Engine::Button& button);
  void CelebrateNewDie();
  void SetInviting(bool isInviting);

  Engine::Button* buyDiceButton = nullptr;
  Engine::Button* respinModButton = nullptr;
  Engine::Tween affordablePulse;
};

}  // namespace DiceGame
