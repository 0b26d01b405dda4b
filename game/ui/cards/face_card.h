#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/faces/dice_face_instance.h"
#include "game/ui/tooltips/category_icon_tooltip.h"

namespace DiceGame {

// All that a player must know of a face to choose it, on a card. The lower right corner is left to whoever offers it.
class FaceCard {
 public:
  static constexpr Engine::Vec2 Size{390, 590};
  // Canvas units from the card's edges, and of what stands along the lower one.
  static constexpr float Margin = 24;
  static constexpr float FooterHeight = 64;

  FaceCard() = default;
  explicit FaceCard(const Engine::Widget& card);

  void Show(const DiceFaceInstance& face);
  // Of all that is on the card but the rules, which must be read.
  void SetOpacity(float opacity) { content->SetOpacity(opacity); }

 private:
  void AddTile();
  void AddTexts();
  void ShineGold(bool isGold);

  Engine::Widget* content = nullptr;
  Engine::Image* tile = nullptr;
  Engine::Image* sheen = nullptr;
  CategoryIconTooltip* category = nullptr;
  Engine::Label* title = nullptr;
  Engine::Label* rarity = nullptr;
  Engine::Label* description = nullptr;
  Engine::Label* value = nullptr;
};

}  // namespace DiceGame
