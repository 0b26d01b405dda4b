#pragma once

#include "engine/widgets/image.h"

namespace Engine {

// What the player can use: a button, a slider, a toggle. While it doesn't react it is pale and still covers what lies
// below.
//
// Setting a value from the code tells nobody; a control's own event is raised only when the player changes it.
class Control : public Image {
 public:
  using Image::Image;

  // Its own switch; the groups around it have others.
  bool IsInteractable() const { return isInteractable; }
  void SetInteractable(bool interactable) {
    if (std::exchange(isInteractable, interactable) != interactable) PictureChanged();
  }
  // Whether a click does anything now.
  bool CanClick() const { return isInteractable && ReactsWithParents(); }

 protected:
  float StateOpacity() const override { return isInteractable ? 1 : 0.45f; }

 private:
  bool isInteractable = true;
};

}  // namespace Engine
