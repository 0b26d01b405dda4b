#pragma once

#include "game/faces/dice_face_instance.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/back_room/back_room_boon.h"

namespace DiceGame {

// A boon on the table: what is shown is what the player gets, at this price in pips.
struct BackRoomOffer {
  BackRoomBoonData boon;
  int price = 0;
  // Nothing for a favour.
  FaceInstancePtr face{};
};

// Opens a door now and then before a table begins, and sells what lies behind it.
class BackRoomManager final : public Engine::Single<BackRoomManager> {
 public:
  std::vector<BackRoomBoonData> availableBoons = BackRoomPool::Instance().availableBoons;
  float backRoomChance = BackRoomPool::Instance().backRoomChance;

  // Whether the back room opens before this table and, if so, all that it sells: two favours, the same one twice where
  // there is no other, and last a face. Ask once a table.
  std::vector<BackRoomOffer> GenerateBoonOptions(int table);
  // The next table's back room opens and offers just these, whatever the table's number.
  void SetNextOptions(std::vector<BackRoomBoonData> boons) { nextOptions = std::move(boons); }

  // A face then goes its way to the dice, and a favour waits for its moment. False, and nothing is paid, when it can't
  // be had.
  bool PurchaseBoon(const BackRoomOffer& offer);
  Engine::Event<const BackRoomBoonData&> OnBoonPurchased;

 private:
  std::vector<BackRoomBoonData> Draw(int table) const;

  std::vector<BackRoomBoonData> nextOptions;
};

}  // namespace DiceGame
