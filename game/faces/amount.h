#pragma once

namespace DiceGame {

// The figures that whatever bends a run may change. None of them ever falls below 0.
enum class Amount {
  // Dice that a run begins with.
  Dice,
  // Coins: what the run's first debt costs, from which all others grow; then what one debt costs.
  BaseDebt,
  Debt,
  // Rounds that a debt grants.
  Rounds,
  // Pips: for a completed round; for covering a debt with its first roll; of any one gain, before it is paid.
  RoundPips,
  EarlyPips,
  Pips,
  // Prices in pips.
  FacePrice,
  RemovePrice,
  MovePrice,
  RespinPrice,
  RerollPrice,
  // Faces that the shop offers, and how likely it offers common and legendary ones, in per cent of the usual.
  ShopOffers,
  CommonChance,
  LegendaryChance,
  // Dice that may be turned in one roll, and the coins that each of them costs.
  Turns,
  TurnPrice
};

}  // namespace DiceGame
