#include "game/selection/dice_face_highlighter.h"

#include "game/dice/material_pool.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color HoverLight = Color::FromHex(0xFFE2B0);
const Color LockedLight = Color::FromHex(0xFF2010);

float Towards(bool isOn, float value, float step) { return std::clamp(isOn ? value + step : value - step, 0.0f, 1.0f); }

Color Add(Color color, Color light, float strength) {
  return {color.r + light.r * strength, color.g + light.g * strength, color.b + light.b * strength, color.a};
}

// Lies on the side, just above its picture. Each side keeps its rim.
MeshRenderer& RimOf(const DiceFaceRenderer& die, int side) {
  const std::string name = fmt::format("Rim {}", side);
  if (Object* rim = die.GetObject().FindChild(name)) return *rim->Get<MeshRenderer>();
  static const MeshRef mesh = Plane(Look::RimSize, Look::RimSize);
  constexpr float Height = 0.51f;
  Object& object = World::Current().Create(name, &die.GetObject());
  object.SetLocalPosition(Height * STANDARD_SIDES[side]);
  object.SetLocalRotation(FromTo(Up, STANDARD_SIDES[side]));
  const auto light = MaterialPool::Get(Surface::Unlit, Color{}, Look::Rim());
  auto& rim = object.Add<MeshRenderer>(mesh, std::vector{light});
  rim.castsShadow = false;
  return rim;
}

}  // namespace

DiceFaceHighlighter::Light& DiceFaceHighlighter::Of(const DiceSide& side) {
  auto found = std::ranges::find(lights, side, &Light::side);
  if (found != lights.end()) return *found;
  auto* renderer = side.dice->GetObject().GetInChildren<DiceFaceRenderer>(true);
  return lights.emplace_back(Light{side, renderer, &RimOf(*renderer, side.sideIndex)});
}

void DiceFaceHighlighter::SetSelected(const DiceSide& side, bool isSelected) {
  if (side) Of(side).isSelected = isSelected;
}

void DiceFaceHighlighter::ClearSelected() {
  for (Light& light : lights) light.isSelected = false;
}

void DiceFaceHighlighter::Hover(const DiceSide& side, bool isLocked) {
  for (Light& light : lights) light.isHovered = false;
  if (!side) return;
  Light& light = Of(side);
  light.isHovered = true;
  light.isLocked = isLocked;
}

void DiceFaceHighlighter::LateFrame() {
  const float seconds = World::Current().GameClock().delta;
  for (Light& light : lights) {
    Advance(light, seconds);
    Paint(light);
  }
  std::erase_if(lights, [](const Light& light) {
    return !light.rim || (!light.isSelected && !light.isHovered && light.selection == 0 && light.hover == 0);
  });
}

void DiceFaceHighlighter::Advance(Light& light, float seconds) const {
  float duration = light.isSelected ? config.selectionHighlightDuration : config.deselectionDuration;
  light.selection = Towards(light.isSelected, light.selection, seconds / duration);
  light.hover = Towards(light.isHovered, light.hover, seconds / config.hoverDuration);
}

void DiceFaceHighlighter::Paint(const Light& light) const {
  // Gone with its die.
  if (!light.rim) return;
  const int side = light.side.sideIndex;
  const Color hover = light.isLocked ? LockedLight : HoverLight;
  light.renderer->GetMaterialForSide(side).SetColor(
      "_EmissionColor", Add(light.renderer->RestingGlow(side), hover, config.hoverGlow * light.hover));
  PaintRim(light);
}

void DiceFaceHighlighter::PaintRim(const Light& light) const {
  const bool isBlank = !light.side.dice->GetFaceInstanceOnSideIndex(light.side.sideIndex);
  const float strength = Eased(Ease::OutCubic, light.selection);
  light.rim->isVisible = strength > 0;
  light.rim->materials[0]->SetColor(
      "_BaseColor", config.selectionTintColor.WithAlpha(strength * (isBlank ? config.blankRimStrength : 1)));
  light.rim->GetObject().SetLocalScale(Vec3(Lerp(config.selectionRimScale, 1, strength)));
}

}  // namespace DiceGame
