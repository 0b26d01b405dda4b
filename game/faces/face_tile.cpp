/*
 * Makes a tile from a face's icon, its rarity color and one of three grounds.
 */
#include "game/faces/face_tile.h"

#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"

namespace DiceGame {

Engine::SpriteRef TileOf(const DiceFaceData& face, const DiceFaceInstance* instance) {
  // Without an instance the ground is ivory. A face both gold and charged shows gold.
  const bool isGold = instance && instance->IsGold();
  const bool isCharged = instance && instance->IsCharged();
  return Look::FaceTile(face.GetIconForInstance(instance), RarityColorConfig::GetColor(face.rarity),
                        isGold      ? Look::Gold
                        : isCharged ? Look::Charged
                                    : Look::Ivory);
}

}  // namespace DiceGame
