#pragma once

#include "game/ui/shop/shop_offer_panel.h"

namespace DiceGame {

// The shop's screen, open while the turn is in the shop. It looks each frame at what the shop has and asks, so that
// prices follow whatever changes them.
class ShopUI final : public Engine::Component {
 public:
  // Seconds.
  float slideInDuration = 0.3f;
  float slideOutDuration = 0.2f;
  // Canvas units from below.
  float slideDistance = 200;

  void Created() override;
  void Frame() override;

 private:
  void BuildButtons(const Engine::Widget& parent);
  void SetOpen(bool isOpen);
  void RefreshCards();
  void RefreshButtons();
  void RefreshRespinNote();
  void OnOfferClicked(size_t slot);
  void OnRespinClicked();
  void OnSkipClicked();

  Engine::Widget* shopPanel = nullptr;
  // What slides. The buttons don't: one of them stands where the player clicked last.
  Engine::Widget* goods = nullptr;
  std::vector<ShopOfferPanel*> offerPanels;
  Engine::Button* respinButton = nullptr;
  Engine::Label* respinCostText = nullptr;
  Engine::Label* respinNote = nullptr;
  Engine::Button* skipButton = nullptr;
  Engine::Label* skipText = nullptr;
};

// Below whatever is built later on the same canvas: pips and debt stay in sight.
void BuildShop(const Engine::Widget& canvas);

}  // namespace DiceGame
