#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/shop/shop_system.h"
#include "game/ui/cards/face_card.h"

namespace DiceGame {

// One card of the shop: a face, what it does and what it costs. The whole card can be clicked.
class ShopOfferPanel final : public Engine::Component {
 public:
  static constexpr Engine::Vec2 Size = FaceCard::Size;
  // Canvas units that a bought card is lifted.
  static constexpr float liftDistance = 18;

  // Shows another face, which arrives after a delay.
  void DisplayOffer(const FaceInstancePtr& offered, float delay);
  const FaceInstancePtr& GetCurrentFace() const { return currentFace; }
  // What has become of the offer since.
  void Refresh(const ShopOffer& offer, int price, bool isAffordable);
  // It can't be had.
  void Shake();

  Engine::Event<> OnClick;

  void Created() override;
  void Frame() override;

 private:
  void BuildPrice(const Engine::Widget& card);
  void ShowState(ShopOffer::State newState);
  void ShowPrice(int price, bool isAffordable);
  void OnPointerEnter();

  FaceInstancePtr currentFace;
  ShopOffer::State state = ShopOffer::State::Offered;
  // Within the panel: the one is lifted, the other sways.
  Engine::Widget* lifted = nullptr;
  Engine::Image* card = nullptr;
  // Around a card that isn't on offer any more.
  Engine::Image* glow = nullptr;
  FaceCard faceCard;
  Engine::Button* price = nullptr;
  Engine::Label* priceText = nullptr;
  // Says that the face has been placed.
  Engine::Image* stamp = nullptr;
  // So that no two cards sway alike.
  float swayTimeOffset = 0;
};

}  // namespace DiceGame
