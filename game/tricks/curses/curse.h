#pragma once

#include "game/tricks/make_trick.h"

namespace DiceGame {

// A handicap for a whole table, which the player may take on for a great face.
class Curse : public Trick {
 public:
  static constexpr std::string_view TypeKey = "curseType";
  static std::unique_ptr<Curse> Make(const std::string& type) { return MakeTrickOfKind<Curse>(type); }

  // The name of an icon.
  std::string curseIcon = Bind(&curseIcon, "curseIcon");

 protected:
  Curse(std::string name, Engine::Color color) : Trick(RuleSource::Curse, {.name = std::move(name), .color = color}) {}
};

// What content says of a curse.
using CurseData = std::shared_ptr<const Curse>;

// content/curses.json
class CursePool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const CursePool& Instance();

  // How often a new table offers curses, from 0 to 1, how many at once, and from which table on.
  float curseOfferChance = Bind(&curseOfferChance, "curseOfferChance", 0.15f, Engine::Between(0, 1));
  int cursesPerOffer = Bind(&cursesPerOffer, "cursesPerOffer", 2, Engine::Between(1, 3));
  int minTableForCurses = Bind(&minTableForCurses, "minTableForCurses", 1, Engine::AtLeast(1));
  std::vector<CurseData> availableCurses = Bind(&availableCurses, "availableCurses");
};

}  // namespace DiceGame
