/*
 * Supplies the boon types' names, a boon's price, fixed or drawn, and the pool that is loaded once
 * from content.
 */
#include "game/tricks/back_room/back_room_boon_data.h"

#include "engine/base/random.h"
#include "engine/storage/content_file.h"

namespace DiceGame {

std::span<const std::string_view> NamesOf(BackRoomBoonType) {
  // In the order of the enum's values, so a new type needs its name at the same position.
  static constexpr std::string_view names[] = {"ExtraRound",       "DoublePips", "GuaranteedLegendary",
                                               "GuaranteedMythic", "GoldenShop", "SpecificIllegalFace",
                                               "RandomIllegalFace"};
  return names;
}

int BackRoomBoonData::GenerateActualCost() const {
  // The + 1 lets maxPipCost itself be drawn.
  return useRandomPrice ? Engine::RulesRandom().Range(minPipCost, maxPipCost + 1) : pipCost;
}

const BackRoomPool& BackRoomPool::Instance() {
  static const auto pool = Engine::LoadContent<BackRoomPool>("back_room.json");
  return pool;
}

}  // namespace DiceGame
