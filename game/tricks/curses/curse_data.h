#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

enum class CurseType { HigherDebtCurse, LockedDiceCurse, ReducedRoundsCurse };
std::span<const std::string_view> NamesOf(CurseType);

// A handicap for a whole table, which the player may take on for a great face.
class CurseData final : public Engine::Record {
 public:
  CurseType curseType = Bind(&curseType, "curseType");
  // The name of an icon.
  std::string curseIcon = Bind(&curseIcon, "curseIcon");
  // HigherDebtCurse: 0.25 is 25 % more.
  float debtIncreasePercent = Bind(&debtIncreasePercent, "debtIncreasePercent", 0.25f, Engine::AtLeast(0));
  // ReducedRoundsCurse: one round is always left.
  int roundsReduction = Bind(&roundsReduction, "roundsReduction", 1, Engine::AtLeast(0));

  std::string GetCurseName() const;
  // As it would be if the curse came now.
  std::string GetDescription() const;
  Engine::Color GetColor() const;
};

// content/curses.json
class CursePool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const CursePool& Instance();

  // How often a new table offers curses, from 0 to 1, how many at once, and from which table on.
  float curseOfferChance = Bind(&curseOfferChance, "curseOfferChance", 0.15f, Engine::Between(0, 1));
  int cursesPerOffer = Bind(&cursesPerOffer, "cursesPerOffer", 2, Engine::Between(1, 3));
  int minTableForCurses = Bind(&minTableForCurses, "minTableForCurses", 2, Engine::AtLeast(1));
  std::vector<CurseData> availableCurses = Bind(&availableCurses, "availableCurses");
};

}  // namespace DiceGame
