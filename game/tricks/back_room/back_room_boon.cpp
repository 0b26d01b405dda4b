/*
 * Gives boons their default texts and prices, and loads the back room's pool once, on first use.
 */
#include "game/tricks/back_room/back_room_boon.h"

#include "engine/base/random.h"
#include "engine/storage/content_file.h"
#include "game/look/look.h"

namespace DiceGame {

BackRoomBoon::BackRoomBoon() : Trick(RuleSource::Boon, {.color = Look::Good}) {
  text.name = Bind(&text.name, "boonName", "Special Deal");
  text.description = Bind(&text.description, "description", "A special offer from the loan shark.");
}

// The upper end of Range is exclusive, hence the + 1: limits of 3 and 10 give prices from 3 to 10.
int BackRoomBoon::GenerateActualCost() const {
  return useRandomPrice ? Engine::RulesRandom().Range(minPipCost, maxPipCost + 1) : pipCost;
}

const BackRoomPool& BackRoomPool::Instance() {
  static const auto pool = Engine::LoadContent<BackRoomPool>("back_room.json");
  return pool;
}

}  // namespace DiceGame
