#pragma once

#include <optional>
#include <vector>

#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// What others want of a shop that opens.
struct ShopWishes {
  // A face of this rarity each: paid for elsewhere, so it displaces others.
  std::vector<FaceRarity> guaranteedFaces{};
  // More faces where there is room, of a rarity or any.
  std::vector<std::optional<FaceRarity>> extraItems{};
  bool isGolden = false;
  // Just these and nothing else.
  std::vector<FaceInstancePtr> onlyOffers{};
};

inline constexpr int MaxShopOffers = 4;
// Of a shop of which nobody wants anything. However many placed faces grant another offer, they bring one.
int CountUsualOffers();

// A new face as it may be offered, here or elsewhere: now and then a gold one, where it can be gold. From then on it is
// the same face, from the offer to the die.
FaceInstancePtr MakeOfferedFace(const DiceFaceData& face);

// Different faces by the shop's weights and whatever bends them. What was wished for stands last.
std::vector<FaceInstancePtr> DrawShopOffers(const ShopWishes& wishes);

}  // namespace DiceGame
