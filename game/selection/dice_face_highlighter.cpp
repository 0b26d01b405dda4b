#include "game/selection/dice_face_highlighter.h"

#include "engine/drawing/screen.h"
#include "game/dice/material_pool.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

const Color LockedLight = Color::FromHex(0xFF2010);

// Colours that are nearer to each other, as points in a cube of 1, are hard to tell apart at the edge of a die.
constexpr float LeastDistance = 0.6f;
constexpr float Paleness = 0.85f;

bool IsHardToTell(Color a, Color b) { return glm::distance(Vec3(a.r, a.g, a.b), Vec3(b.r, b.g, b.b)) < LeastDistance; }

// On a die of nearly its own colour a rim would vanish: there it is paler, or deeper where the die is pale itself.
Color StandingOut(Color light, Color ground) {
  if (!IsHardToTell(light, ground)) return light;
  const Color paler = Lerp(light, Color(), Paleness);
  return IsHardToTell(paler, ground) ? Color{light.r * light.r, light.g * light.g, light.b * light.b} : paler;
}

float Towards(bool isOn, float value, float step) { return std::clamp(isOn ? value + step : value - step, 0.0f, 1.0f); }

// Lies around the side. Each side keeps its rim.
MeshRenderer& RimOf(const DiceFaceRenderer& die, int side) {
  const std::string name = fmt::format("Rim {}", side);
  if (Object* rim = die.GetObject().FindChild(name)) return *rim->Get<MeshRenderer>();
  static const MeshRef mesh = BandAroundSide();
  Object& object = World::Current().Create(name, &die.GetObject());
  object.SetLocalRotation(FromTo(Up, STANDARD_SIDES[side]));
  const auto light = MaterialPool::Get(Surface::Unlit, Color{}, Look::Rim());
  auto& rim = object.Add<MeshRenderer>(mesh, std::vector{light});
  rim.castsShadow = false;
  return rim;
}

}  // namespace

// The rim is drawn with the scene rather than under the first roll.
void DiceFaceHighlighter::Created() {
  if (World::Current().Service<Screen>().hasWindow) Look::Rim();
}

DiceFaceHighlighter::Light& DiceFaceHighlighter::Of(const DiceSide& side) {
  auto found = std::ranges::find(lights, side, &Light::side);
  if (found != lights.end()) return *found;
  auto* renderer = side.dice->GetObject().GetInChildren<DiceFaceRenderer>(true);
  return lights.emplace_back(Light{side, &RimOf(*renderer, side.sideIndex), renderer->GetLook().body});
}

void DiceFaceHighlighter::SetSelected(const DiceSide& side, bool isSelected) {
  if (side) Of(side).isSelected = isSelected;
}

void DiceFaceHighlighter::ClearSelected() {
  for (Light& light : lights) light.isSelected = false;
}

void DiceFaceHighlighter::SetIsMarking(bool marks) {
  isMarking = marks;
  for (Light& light : lights) light.isMarked = false;
}

void DiceFaceHighlighter::SetMarked(DiceInstanceData& die, bool isMarked) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) Of({&die, side}).isMarked = isMarked;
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
    const bool isWanted = light.isSelected || light.isMarked || light.isHovered;
    return !light.rim || (!isWanted && light.strength == 0 && light.hover == 0);
  });
}

void DiceFaceHighlighter::Advance(Light& light, float seconds) const {
  const bool isLit = IsLit(light);
  if (isLit || light.strength == 0)
    light.color = StandingOut(isMarking ? Look::Pips : config.selectionTintColor, light.ground);
  const float duration = isLit ? config.selectionHighlightDuration : config.deselectionDuration;
  light.strength = Towards(isLit, light.strength, seconds / duration);
  light.hover = Towards(light.isHovered, light.hover, seconds / config.hoverDuration);
}

void DiceFaceHighlighter::Paint(const Light& light) const {
  // Gone with its die.
  if (!light.rim) return;
  const bool isBlank = !light.side.dice->GetFaceInstanceOnSideIndex(light.side.sideIndex);
  const float strength = Eased(Ease::OutCubic, light.strength), hover = config.hoverStrength * light.hover;
  const float alpha = strength * (isBlank ? config.blankRimStrength : 1);
  // Where a click would light a rim there is a hint of it, and a rim that is lit already gets lighter.
  const Color color = alpha > 0 ? Lerp(light.color, Color(), hover) : light.isLocked ? LockedLight : light.color;
  light.rim->isVisible = alpha > 0 || hover > 0;
  light.rim->materials[0]->SetColor("_BaseColor", color.WithAlpha(std::max(alpha, hover)));
  // Closes around a side that is chosen, and opens again.
  light.rim->GetObject().SetLocalScale(Vec3(alpha > 0 ? Lerp(config.selectionRimScale, 1, strength) : 1));
}

}  // namespace DiceGame
