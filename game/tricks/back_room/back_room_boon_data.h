#pragma once

#include <optional>

#include "engine/storage/record.h"
#include "game/faces/face_rarity.h"

namespace DiceGame {

enum class BackRoomBoonType {
  ExtraRound,
  DoublePips,
  GuaranteedLegendary,
  GuaranteedMythic,
  GoldenShop,
  SpecificIllegalFace,
  RandomIllegalFace
};
std::span<const std::string_view> NamesOf(BackRoomBoonType);

// A favour or an illegal face that the back room sells.
class BackRoomBoonData final : public Engine::Record {
 public:
  std::string boonName = Bind(&boonName, "boonName", "Special Deal");
  std::string description = Bind(&description, "description", "A special offer from the loan shark.");
  // The name of an icon; a face shows its own.
  std::string icon = Bind(&icon, "icon");
  BackRoomBoonType boonType = Bind(&boonType, "boonType");
  // Pips: the same each time, or drawn for each offer.
  bool useRandomPrice = Bind(&useRandomPrice, "useRandomPrice", false);
  int pipCost = Bind(&pipCost, "pipCost", 5, Engine::AtLeast(0));
  int minPipCost = Bind(&minPipCost, "minPipCost", 3, Engine::AtLeast(0));
  int maxPipCost = Bind(&maxPipCost, "maxPipCost", 10, Engine::AtLeast(0));
  // SpecificIllegalFace: the face's identifier.
  std::string specificIllegalFace = Bind(&specificIllegalFace, "specificIllegalFace");
  // RandomIllegalFace: any rarity where none is named.
  std::optional<FaceRarity> illegalFaceRarity = Bind(&illegalFaceRarity, "illegalFaceRarity");

  bool IsFaceBoon() const { return boonType >= BackRoomBoonType::SpecificIllegalFace; }
  int GenerateActualCost() const;
};

// content/back_room.json
class BackRoomPool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const BackRoomPool& Instance();

  // How often the back room opens before a new table, from 0 to 1, and from which table on.
  float backRoomChance = Bind(&backRoomChance, "backRoomChance", 0.2f, Engine::Between(0, 1));
  int minTableForBackRoom = Bind(&minTableForBackRoom, "minTableForBackRoom", 2, Engine::AtLeast(1));
  std::vector<BackRoomBoonData> availableBoons = Bind(&availableBoons, "availableBoons");
};

}  // namespace DiceGame
