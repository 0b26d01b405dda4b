/*
 * Draws one face of the collection as a tile that swells under the pointer and wears a ring while
 * its face is open. The item builds its parts in Created, which must run before DisplayFace, and
 * leaves the picture to CollectedTile, which switches between a coloured tile and a black
 * silhouette.
 */
#include "game/ui/collection/collections_face_item.h"

#include "engine/sprites/icons.h"
#include "engine/sprites/shapes.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color Dark = Color::FromHex(0x2B211C);

SpriteRef Ring() {
  return SharedSprite("ring", [] {
    return Sprite([](cairo_t* cairo, Vec2 size) {
      StrokeRounded(cairo, {0, 0, size.x, size.y}, 0.2f * size.x, 5, Color::FromHex(0xF2B632));
    });
  });
}

}  // namespace

CollectedTile::CollectedTile(Image& tile) : tile(&tile) {
  // Taken from the place, so the tile needs a fixed size there: 133 wide gives a margin of about
  // 28.
  const float margin = 0.21f * tile.GetPlace().size.x;
  shadow = &AddWidget<Image>(tile, "Shadow", Place::Fill(Insets::All(margin)), nullptr, Color{0, 0, 0, 1});
  shadow->SetPointerTarget(false);
}

void CollectedTile::Display(const CollectedFace& shown) {
  shadow->GetObject().SetActive(shown.isHidden);
  if (shown.isHidden) shadow->SetSprite(Icon(shown.face->icon));
  tile->SetSprite(PictureOf(shown));
}

SpriteRef CollectedTile::PictureOf(const CollectedFace& shown) {
  if (shown.isHidden) return Look::FaceTile("", Dark, Dark);
  const DiceFaceData& face = *shown.face;
  // A golden face without an icon of its own for gold keeps the ordinary one.
  const std::string& icon = shown.isGold && !face.goldIcon.empty() ? face.goldIcon : face.icon;
  return Look::FaceTile(icon, RarityColorConfig::GetColor(face.rarity), shown.isGold ? Look::Gold : Look::Ivory);
}

void CollectionsFaceItem::Created() {
  Widget& card = *Get<Widget>();
  tile.emplace(*Get<Button>());
  // Reaches 11 units beyond each edge of the button, and leaves the pointer to it.
  ring = &AddWidget<Image>(card, "Ring", Place::Fill(Insets::All(-11)), Ring());
  ring->SetPointerTarget(false);
  card.OnEnter.Subscribe(this, [this] { Hover(true); });
  card.OnExit.Subscribe(this, [this] { Hover(false); });
}

void CollectionsFaceItem::DisplayFace(const CollectedFace& shown, bool isOpen) {
  GetObject().name = shown.Title();
  tile->Display(shown);
  ring->GetObject().SetActive(isOpen);
}

void CollectionsFaceItem::Hover(bool isHovered) {
  if (isHovered) Play(&SoundManager::PlayFaceHoverSound);
  // Ends a scaling still under way, or two would pull at the same scale when the pointer passes
  // quickly.
  KillTweens(&GetObject());
  ScaleTo(GetObject(), Vec3(isHovered ? hoverScale : 1), hoverDuration).With(Ease::OutQuad).InRealTime();
}

}  // namespace DiceGame
