#pragma once

#include "engine/widgets/widget.h"

namespace Engine {

// Shows a sprite, or a plain rectangle where it has none. It takes the pointer: what lies behind a panel can't be
// clicked. Switch that off for pictures that only decorate.
class Image : public Widget {
 public:
  explicit Image(SpriteRef sprite = {}, Color tint = {});

  const SpriteRef& GetSprite() const { return sprite; }
  void SetSprite(SpriteRef newSprite);
  Color Tint() const { return tint; }
  void SetTint(Color newTint);
  // The part that is shown, from 0 (nothing) to 1, from the left.
  float Fill() const { return fill; }
  void SetFill(float newFill);

 protected:
  void Draw(Painter& painter) const override;

 private:
  SpriteRef sprite;
  Color tint;
  float fill = 1;
};

}  // namespace Engine
