#pragma once

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "game/ui/collection/face_page.h"
#include "game/ui/pages/page.h"
#include "game/ui/pages/paged_grid.h"

namespace DiceGame {

// All faces of the game, page by page, with one of them open. Pointing at another one explains that meanwhile.
class CollectionsUI final : public Engine::Single<CollectionsUI, Page> {
 public:
  void Created() override;

 private:
  struct CategoryButton {
    CollectionFilter category;
    Engine::Button* button;
    // Nothing on the one for all faces.
    Engine::Image* icon;
  };

  void Refresh() override;
  void AddCategoryButtons(const Engine::Widget& content);
  void AddCategoryButton(const Engine::Widget& row, CollectionFilter category);
  void AddGrid(const Engine::Widget& content);
  // The pictures of the page that begins with this face, one in each frame, so that it can open within one.
  void DrawAhead(int first);
  Engine::Routine DrawNextPictures(int first);
  void OnCategoryButtonClicked(CollectionFilter category);
  void ApplyFilter(bool isOpening);
  void Open(int index);
  // Explains the face in this slot for as long as the pointer is on it; without one, the face that is open.
  void PointAt(std::optional<int> slot);
  void Explain(int index);
  // The first face of this page where none is known.
  int FirstKnownOnPage() const;

  std::vector<CategoryButton> categoryButtons;
  CollectionFilter selectedCategory;
  std::vector<CollectedFace> filteredFaces;
  std::vector<CollectionsFaceItem*> items;
  PagedGrid* grid = nullptr;
  FacePage* facePage = nullptr;
  Engine::Label* countText = nullptr;
  // The place in the list of the face that is open.
  int openFace = 0;
  int explainedFace = 0;
  Engine::Call returning = 0;
  Engine::RoutineHandle drawing;
  std::vector<Engine::SpriteRef> drawnAhead;
};

}  // namespace DiceGame
