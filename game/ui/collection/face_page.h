#pragma once

#include "engine/widgets/label.h"
#include "game/ui/collection/collections_face_item.h"
#include "game/ui/tooltips/category_icon_tooltip.h"

namespace DiceGame {

// Everything about the face that is open in the collection.
class FacePage final : public Engine::Component {
 public:
  void DisplayFace(const CollectedFace& shown);

  // Builds the page on this component's widget.
  void Created() override;

 private:
  void FitTexts();

  std::optional<CollectedTile> tile;
  Engine::Label* titleText = nullptr;
  Engine::Label* rarityText = nullptr;
  Engine::Label* rulesText = nullptr;
  Engine::Label* descriptionText = nullptr;
  Engine::Label* coinValueText = nullptr;
  Engine::Label* categoryText = nullptr;
  CategoryIconTooltip* categoryIcon = nullptr;
};

}  // namespace DiceGame
