#pragma once

#include "game/tricks/make_trick.h"

namespace DiceGame {

class DiceFaceData;

// A favour or an illegal face that the back room sells.
class BackRoomBoon : public Trick {
 public:
  static constexpr std::string_view TypeKey = "boonType";
  static std::unique_ptr<BackRoomBoon> Make(const std::string& type) { return MakeTrickOfKind<BackRoomBoon>(type); }

  // The name of an icon; a face shows its own.
  std::string icon = Bind(&icon, "icon");
  // Pips: the same each time, or drawn for each offer.
  bool useRandomPrice = Bind(&useRandomPrice, "useRandomPrice", false);
  int pipCost = Bind(&pipCost, "pipCost", 5, Engine::AtLeast(0));
  int minPipCost = Bind(&minPipCost, "minPipCost", 3, Engine::AtLeast(0));
  int maxPipCost = Bind(&maxPipCost, "maxPipCost", 10, Engine::AtLeast(0));

  int GenerateActualCost() const;

  // A boon that gives a face is done with that: it bends no rule.
  virtual bool IsFaceBoon() const { return false; }
  // Drawn anew each time; nothing where there is none.
  virtual const DiceFaceData* DrawFace() const { return nullptr; }

 protected:
  BackRoomBoon();
};

// What content says of a boon.
using BackRoomBoonData = std::shared_ptr<const BackRoomBoon>;

// content/back_room.json
class BackRoomPool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const BackRoomPool& Instance();

  // How often the back room opens before a new table, from 0 to 1, and from which table on. With fewer boons to draw
  // from than this many, it never does.
  float backRoomChance = Bind(&backRoomChance, "backRoomChance", 0.2f, Engine::Between(0, 1));
  int minTableForBackRoom = Bind(&minTableForBackRoom, "minTableForBackRoom", 1, Engine::AtLeast(1));
  int boonsPerOffer = Bind(&boonsPerOffer, "boonsPerOffer", 3, Engine::AtLeast(0));
  std::vector<BackRoomBoonData> availableBoons = Bind(&availableBoons, "availableBoons");
};

}  // namespace DiceGame
