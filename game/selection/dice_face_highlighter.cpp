#include "game/selection/dice_face_highlighter.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color HoverLight = Color::FromHex(0xFFE2B0);
const Color LockedLight = Color::FromHex(0xFF2010);

float Towards(bool isOn, float value, float step) { return std::clamp(isOn ? value + step : value - step, 0.0f, 1.0f); }

Color Add(Color color, Color light, float strength) {
  return {color.r + light.r * strength, color.g + light.g * strength, color.b + light.b * strength, color.a};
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
  const int side = light.side.sideIndex;
  const float selection = Eased(Ease::OutCubic, light.selection);
  const float phase = static_cast<float>(World::Current().GameClock().now) * 2 * Pi / config.pulseDuration;
  const float swell = 1 + config.pulseStrength * (0.5f - 0.5f * std::cos(phase));
  Color glow = light.renderer->RestingGlow(side);
  glow = Add(glow, config.selectionTintColor, config.selectionGlow * selection * swell);
  glow = Add(glow, light.isLocked ? LockedLight : HoverLight, config.hoverGlow * light.hover);
  Material& material = light.renderer->GetMaterialForSide(side);
  material.SetColor("_BaseColor", Lerp(light.renderer->RestingGround(side), config.selectionTintColor, selection));
  material.SetColor("_EmissionColor", glow);
}

}  // namespace DiceGame
