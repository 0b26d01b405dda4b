#include "game/faces/amount.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/back_room/back_room_boon.h"

namespace DiceGame {

// The next debt that starts grants one more round.
class ExtraRoundBoon final : public BackRoomBoon {
 public:
  int Change(Amount amount, int value) const override { return amount == Amount::Rounds ? value + 1 : value; }

  void Activated() override {
    LoanSharkSystem::Instance().OnDebtStarted.SubscribeWhileActive(this, [this](int) { End(); });
  }
};

template TrickPtr MakeTrick<ExtraRoundBoon>();

}  // namespace DiceGame
