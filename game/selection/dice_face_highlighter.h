#pragma once

#include <vector>

#include "game/dice/dice_face_renderer.h"
#include "game/selection/dice_face_selection_config.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

// Puts a rim around the sides that are chosen, which leaves their own colours alone, and lights the one that is pointed
// at. Every picture starts from how the side looks at rest, so that no amount of clicking can leave a trace.
class DiceFaceHighlighter final : public Engine::Component {
 public:
  explicit DiceFaceHighlighter(const DiceFaceSelectionConfig& config) : config(config) {}

  void SetSelected(const DiceSide& side, bool isSelected);
  void ClearSelected();
  // One side at a time, or none.
  void Hover(const DiceSide& side, bool isLocked);

  void LateFrame() override;

 private:
  struct Light {
    DiceSide side;
    Engine::Ref<DiceFaceRenderer> renderer;
    Engine::Ref<Engine::MeshRenderer> rim;
    bool isSelected = false, isHovered = false, isLocked = false;
    // From 0, dark, to 1, fully lit.
    float selection = 0, hover = 0;
  };

  Light& Of(const DiceSide& side);
  void Advance(Light& light, float seconds) const;
  void Paint(const Light& light) const;
  void PaintRim(const Light& light) const;

  const DiceFaceSelectionConfig& config;
  std::vector<Light> lights;
};

}  // namespace DiceGame
