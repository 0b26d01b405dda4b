/*
 * Defines the rarities, whose values index the tables of names and colors: a new one needs an
 * entry there and in AllRarities.
 */
#pragma once

#include <array>
#include <span>
#include <string_view>

namespace DiceGame {

enum class FaceRarity { Common, Rare, Epic, Legendary, Mythic };

inline constexpr std::array AllRarities{FaceRarity::Common, FaceRarity::Rare, FaceRarity::Epic, FaceRarity::Legendary,
                                        FaceRarity::Mythic};

std::span<const std::string_view> NamesOf(FaceRarity);
std::string_view NameOf(FaceRarity rarity);

}  // namespace DiceGame
