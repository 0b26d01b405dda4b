#pragma once

#include "engine/widgets/button.h"
#include "game/ui/collection/collected_face.h"

namespace DiceGame {

// Draws a collected face's tile, or its shadow, on an image that has an icon of its own.
class CollectedTile {
 public:
  explicit CollectedTile(Engine::Image& tile);
  void Display(const CollectedFace& shown);
  static Engine::SpriteRef PictureOf(const CollectedFace& shown);

 private:
  Engine::Image* tile;
  Engine::Image* shadow;
};

// One face of the collection; a click opens it.
class CollectionsFaceItem final : public Engine::Component {
 public:
  static constexpr float Size = 133;
  float hoverScale = 1.05f;
  float hoverDuration = 0.2f;

  void DisplayFace(const CollectedFace& shown, bool isOpen);

  void Created() override;

 private:
  void Hover(bool isHovered);

  std::optional<CollectedTile> tile;
  Engine::Image* ring = nullptr;
};

}  // namespace DiceGame
