#include "game/selection/dice_face_highlighter.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color LockedColor = Color::FromHex(0xFF4030);

float Towards(bool isOn, float value, float step) {
  return std::clamp(isOn ? value + step : value - step, 0.0f, 1.0f);
}

}  // namespace

DiceFaceHighlighter::Light& DiceFaceHighlighter::Of(const DiceSide& side) {
  auto found = std::ranges::find(lights, side, &Light::side);
  if (found != lights.end()) return *found;
  return lights.emplace_back(Light{side, side.dice->GetObject().GetInChildren<DiceFaceRenderer>(true)});
}

void DiceFaceHighlighter::SetSelected(const DiceSide& side, bool isSelected) {
  if (side) Of(side).isSelected = isSelected;
}

void DiceFaceHighlighter::Hover(const DiceSide& side, bool isLocked) {
  for (Light& light : lights) light.isHovered = false;
  if (!side) return;
  Light& light = Of(side);
  light.isHovered = true;
  light.isLocked = isLocked;
}

// After tweens, so that the flash of a landing doesn't show through.
void DiceFaceHighlighter::LateFrame() {
  const float seconds = World::Current().GameClock().delta;
  for (Light& light : lights) {
    Advance(light, seconds);
    Paint(light);
  }
  std::erase_if(lights, [](const Light& light) {
    return !light.renderer || (!light.isSelected && !light.isHovered && light.selection == 0 && light.hover == 0);
  });
}

void DiceFaceHighlighter::Advance(Light& light, float seconds) const {
  float duration = light.isSelected ? config.selectionHighlightDuration : config.deselectionDuration;
  light.selection = Towards(light.isSelected, light.selection, seconds / duration);
  light.hover = Towards(light.isHovered, light.hover, seconds / config.hoverDuration);
}

void DiceFaceHighlighter::Paint(const Light& light) const {
  if (!light.renderer) return;
  const float phase = static_cast<float>(World::Current().GameClock().now) * 2 * Pi / config.pulseDuration;
  const float brightness = config.selectionBrightness * (1 + config.pulseStrength * (0.5f - 0.5f * std::cos(phase)));
  Color color = light.renderer->RestingGround(light.side.sideIndex);
  color = Lerp(color, config.selectionTintColor * brightness, Eased(Ease::OutCubic, light.selection));
  color = Lerp(color, (light.isLocked ? LockedColor : color) * config.hoverBrightness, light.hover);
  light.renderer->GetMaterialForSide(light.side.sideIndex).SetColor("_BaseColor", color);
}

}  // namespace DiceGame
