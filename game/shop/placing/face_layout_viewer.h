#pragma once

#include "engine/input/input_action.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Between two rolls the player may look at what lies on all dice, and move faces or take them off. The key opens and
// closes the view.
class FaceLayoutViewer final : public Engine::Single<FaceLayoutViewer> {
 public:
  bool IsViewingLayout() const { return isViewingLayout; }
  bool CanView() const;
  // What key and button do.
  void Toggle();
  // False where looking would get in the way.
  bool TryStartViewMode();
  // A face that is being moved returns to its side first; then the view stays open.
  void EndViewMode();
  const Engine::InputAction& GetViewLayoutAction() const { return viewLayoutAction; }

  Engine::Event<bool> OnViewModeChanged;

  void Created() override;

 private:
  void SetViewing(bool isViewing);

  Engine::InputAction viewLayoutAction{{"<Keyboard>/x"}};
  bool isViewingLayout = false;
};

}  // namespace DiceGame
