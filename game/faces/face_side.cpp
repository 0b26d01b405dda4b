/*
 * Pairs the icon chosen for this instance with the frame color of its rarity.
 */
#include "game/faces/face_side.h"

#include "game/faces/rarity_color_config.h"

namespace DiceGame {

Look::SideLook SideOf(const DiceFaceData& face, const DiceFaceInstance* instance) {
  return {face.GetIconForInstance(instance), RarityColorConfig::GetColor(face.rarity)};
}

}  // namespace DiceGame
