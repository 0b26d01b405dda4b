#pragma once

#include "engine/objects/component.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// Writes down what the player does in the shop, and reports it to the achievements.
class ShopRecorder final : public Engine::Component {
 public:
  void Created() override;

 private:
  static void CountVisit();
  static void CountOffer(const DiceFaceInstance& face);
  static void CountPlacing(const DiceFaceInstance& placed);
  static void CountPurchase(const DiceFaceData& face);
  static void CountRefund(const DiceFaceData& face);
  static void CountRespin();
  static void CountEnd();
};

}  // namespace DiceGame
