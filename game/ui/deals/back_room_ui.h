#pragma once

#include "game/tricks/back_room/back_room_manager.h"
#include "game/ui/deals/deal_screen.h"

namespace DiceGame {

// Sells favours and illegal faces for pips, one at a visit. A face goes to the dice at once; until it lies there, the
// player can come back and choose again.
class BackRoomUI final : public DealScreen {
 public:
  // Seconds.
  float refusalDuration = 0.5f;

  bool Begin(int table) override;

  // Builds the panel on this component's widget.
  void Created() override;

 private:
  void AddBoon(const BackRoomOffer& offer);
  void OnBoonPurchaseClicked(Engine::Image& card, const BackRoomOffer& offer);
  void Refuse(Engine::Image& card);
  void ReshowPanel();
  void FillCards();

  std::vector<BackRoomOffer> currentOffers;
};

void BuildBackRoom(const Engine::Widget& canvas);

}  // namespace DiceGame
