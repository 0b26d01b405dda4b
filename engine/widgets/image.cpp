/*
 * Draws a sprite, or a plain rectangle without one, cut to its fill from the left. The setters
 * report a change only when the value differs.
 */
#include "engine/widgets/image.h"

#include "engine/widgets/painter.h"

namespace Engine {

Image::Image(SpriteRef sprite, Color tint) : sprite(std::move(sprite)), tint(tint) { SetPointerTarget(true); }

void Image::SetSprite(SpriteRef newSprite) {
  if (sprite == newSprite) return;
  sprite = std::move(newSprite);
  PictureChanged();
}

void Image::SetTint(Color newTint) {
  if (std::exchange(tint, newTint) != newTint) PictureChanged();
}

void Image::SetFill(float newFill) {
  // Clamped before it is compared: going from 1 to 1.2 changes nothing and redraws nothing.
  newFill = std::clamp(newFill, 0.0f, 1.0f);
  if (std::exchange(fill, newFill) != newFill) PictureChanged();
}

void Image::Draw(Painter& painter) const {
  if (sprite)
    painter.DrawSpritePart(*sprite, LowerLeft(), Size(), fill, tint);
  else
    painter.DrawRect(LowerLeft(), Size() * Vec2(fill, 1), tint);
}

}  // namespace Engine
