/*
 * Names the rarities by using their values as indexes, so names and values must keep the same
 * order.
 */
#include "game/faces/face_rarity.h"

namespace DiceGame {

std::span<const std::string_view> NamesOf(FaceRarity) {
  static constexpr std::string_view names[] = {"Common", "Rare", "Epic", "Legendary", "Mythic"};
  return names;
}

std::string_view NameOf(FaceRarity rarity) { return NamesOf(rarity)[static_cast<size_t>(rarity)]; }

}  // namespace DiceGame
