#pragma once

#include <vector>

#include "game/dice/dice_face_renderer.h"
#include "game/selection/dice_face_selection_config.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

// Puts rims of light around sides, beside their pictures, which keep their own colours: one around each side that is
// chosen, a fainter one where the player points, and around all sides of a die that is marked.
class DiceFaceHighlighter final : public Engine::Component {
 public:
  explicit DiceFaceHighlighter(const DiceFaceSelectionConfig& config) : config(config) {}

  void SetSelected(const DiceSide& side, bool isSelected);
  void ClearSelected();
  // Chosen sides show no rims while dice are marked for something else, so that the two can't be mixed up.
  void SetIsMarking(bool marks);
  void SetMarked(DiceInstanceData& die, bool isMarked);
  // One side at a time, or none.
  void Hover(const DiceSide& side, bool isLocked);

  void Created() override;
  void LateFrame() override;

 private:
  struct Light {
    DiceSide side;
    Engine::Ref<Engine::MeshRenderer> rim;
    // What the rim lies on.
    Engine::Color ground{};
    bool isSelected = false, isMarked = false, isHovered = false, isLocked = false;
    // Of the rim, without the pointer.
    Engine::Color color{};
    // From 0, dark, to 1, fully lit.
    float strength = 0, hover = 0;
  };

  Light& Of(const DiceSide& side);
  bool IsLit(const Light& light) const { return isMarking ? light.isMarked : light.isSelected; }
  void Advance(Light& light, float seconds) const;
  void Paint(const Light& light) const;

  const DiceFaceSelectionConfig& config;
  std::vector<Light> lights;
  bool isMarking = false;
};

}  // namespace DiceGame
