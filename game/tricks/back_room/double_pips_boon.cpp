#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/back_room/back_room_boon.h"

namespace DiceGame {

// Every gain of pips is doubled until a debt is over.
class DoublePipsBoon final : public BackRoomBoon {
 public:
  int Change(Amount amount, int value) const override {
    return amount == Amount::Pips ? Engine::SaturatingAdd(value, value) : value;
  }

  void Activated() override {
    LoanSharkSystem::Instance().OnPaymentMade.SubscribeWhileActive(this, [this](int) { End(); });
  }
};

template TrickPtr MakeTrick<DoublePipsBoon>();

}  // namespace DiceGame
