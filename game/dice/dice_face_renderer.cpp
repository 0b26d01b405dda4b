#include "game/dice/dice_face_renderer.h"

#include "game/dice/material_pool.h"
#include "game/faces/face_side.h"

namespace DiceGame {

using namespace Engine;

namespace {
const Color ChargedGlow = Color::FromHex(0x12304A);
constexpr Color NoGlow{0, 0, 0, 1};
// Ivory is too light to get much brighter, so the ground of a side that flashes turns to brass.
constexpr Color Flare{1.2f, 0.7f, 0.12f};
// Nothing to be proud of.
constexpr float BlankStrength = 0.15f;
// A lock closes or opens with a flash.
constexpr Color LockShine{2, 1.2f, 0.9f};
constexpr float LockDuration = 0.3f, UnlockDuration = 0.2f;
// Of a die's size: just above its sides.
constexpr float SizeOfFading = 1.01f;

Look::SideLook PrintOf(const FaceInstancePtr& face, const DieLook& look, bool isLocked) {
  Look::SideLook print = face ? SideOf(face->FaceData(), face.get()) : Look::SideLook{"", look.frame};
  print.isLocked = isLocked;
  return print;
}
}  // namespace

DiceFaceRenderer::DiceFaceRenderer() : MeshRenderer(RoundedCube(), {}) {
  // One for each side and one for the body.
  for (int part = 0; part <= DICE_SIDE_COUNT; ++part)
    materials.push_back(MaterialPool::Get(Surface::Polished, Look::Ivory));
}

void DiceFaceRenderer::Created() {
  data = GetObject().GetInParents<DiceInstanceData>();
  body = GetObject().GetInParents<Body>();
  data->OnSideChanged.Subscribe(this, &DiceFaceRenderer::ShowAtRest);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) ShowAtRest(side);
}

void DiceFaceRenderer::SetLook(const DieLook& newLook) {
  look = newLook;
  materials.back()->SetColor("_BaseColor", look.body);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) ShowAtRest(side);
}

void DiceFaceRenderer::Forget() {
  for (Object* added : std::vector(GetObject().Children())) added->Destroy();
  for (auto* tweens : {&flashes, &fades})
    for (Tween& tween : *tweens) tween.Kill();
  isLocked = {};
  for (const MaterialRef& material : materials) material->SetTexture("_BaseMap", nullptr);
  SetLook({});
}

void DiceFaceRenderer::ShowAtRest(int side) {
  needsPaint[side] = true;
  Look::ExpectDieSide(PrintOf(data->GetFaceInstanceOnSideIndex(side), look, isLocked[side]));
  Material& material = GetMaterialForSide(side);
  material.SetColor("_EmissionColor", RestingGlow(side));
  if (!flashes[side].IsRunning()) material.SetColor("_BaseColor", RestingGround(side));
}

// Pictures are drawn when somebody looks, so that a game without a window spends nothing on them.
void DiceFaceRenderer::AddTo(Picture& picture) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (needsPaint[side]) Paint(side);
  MeshRenderer::AddTo(picture);
  if (std::ranges::any_of(fading, [](const MaterialRef& material) { return material != nullptr; }))
    picture.things.push_back({mesh, fading, glm::scale(ShownPose(), Vec3(SizeOfFading)), false});
}

void DiceFaceRenderer::Paint(int side) {
  const Look::SideLook print = PrintOf(data->GetFaceInstanceOnSideIndex(side), look, isLocked[side]);
  Material& material = GetMaterialForSide(side);
  // The last picture stays for some frames rather than hold up one.
  if (material.GetTexture("_BaseMap") && Look::IsDieSideOnItsWay(print)) return;
  material.SetTexture("_BaseMap", Look::DieSide(print));
  needsPaint[side] = false;
}

void DiceFaceRenderer::StandUpright(Quat rotation, float seconds) {
  // On the upper side, up is away from the player.
  const Vec3 upright = glm::inverse(rotation) * (Up + 0.1f * Forward);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    const Vec3 top = PICTURE_TOPS[side], right = glm::cross(top, -STANDARD_SIDES[side]);
    // A quarter turn away from where it stands already.
    const float now = GetMaterialForSide(side).PictureTurn();
    float best = now, most = -10;
    for (float quarter : {0, 1, -1, 2}) {
      const float turn = now + quarter * Pi / 2;
      const float stands = glm::dot(std::cos(turn) * top + std::sin(turn) * right, upright);
      if (stands <= most + 0.01f) continue;
      most = stands;
      best = turn;
    }
    TurnPicture(side, best, seconds);
  }
}

void DiceFaceRenderer::LieAsPrinted(float seconds) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    const float turns = GetMaterialForSide(side).PictureTurn() / (2 * Pi);
    TurnPicture(side, 2 * Pi * std::round(turns), seconds);
  }
}

void DiceFaceRenderer::TurnPicture(int side, float radians, float seconds) {
  turns[side].Kill();
  const float start = GetMaterialForSide(side).PictureTurn();
  if (start == radians) return;
  turns[side] = Travel(this, seconds, {}, [this, side, start, radians](float way) {
    GetMaterialForSide(side).SetPictureTurn(Lerp(start, radians, way));
  });
  turns[side].With(Ease::InOutQuad);
}

void DiceFaceRenderer::SetLocked(int side, bool locked) {
  if (std::exchange(isLocked[side], locked) == locked) return;
  FadeFromPresentPicture(side, locked ? LockDuration : UnlockDuration);
  ShowAtRest(side);
  Flash(side, LockShine, LockDuration);
}

void DiceFaceRenderer::FadeFromPresentPicture(int side, float seconds) {
  fades[side].Kill();
  const Material& present = GetMaterialForSide(side);
  // Nobody has seen it yet.
  if (!present.GetTexture("_BaseMap")) return;
  const MaterialRef old = fading[side] = MaterialPool::Get(Surface::Polished, {});
  *old = present;
  const auto end = [self = Ref(this), side] {
    if (self) self->fading[side] = nullptr;
  };
  fades[side] = Travel(this, seconds, {}, [old](float way) {
    old->SetColor("_BaseColor", old->GetColor("_BaseColor").WithAlpha(1 - way));
  });
  fades[side].OnComplete(end).OnKill(end);
}

Color DiceFaceRenderer::RestingGround(int side) const {
  const FaceInstancePtr face = data->GetFaceInstanceOnSideIndex(side);
  if (!face) return look.body;
  return face->IsGold() ? Look::Gold : face->IsCharged() ? Look::Charged : Look::Ivory;
}

Color DiceFaceRenderer::RestingGlow(int side) const {
  FaceInstancePtr face = data->GetFaceInstanceOnSideIndex(side);
  return face && face->IsCharged() ? ChargedGlow : NoGlow;
}

void DiceFaceRenderer::Flash(int side, float strength, float seconds) {
  if (!data->GetFaceInstanceOnSideIndex(side)) strength *= BlankStrength;
  Flash(side, Lerp(RestingGround(side), Flare, std::min(strength, 1.0f)), seconds);
}

void DiceFaceRenderer::Flash(int side, Color peak, float seconds) {
  flashes[side].Kill();
  // The side may get another face meanwhile, so how it looks at rest is asked anew each time.
  auto show = [this, side, peak](float strength) {
    GetMaterialForSide(side).SetColor("_BaseColor", Lerp(RestingGround(side), peak, strength));
  };
  auto rest = [show, self = Ref(this)] {
    if (self) show(0);
  };
  Sequence flash(this);
  flash.Append(Travel(this, 0.3f * seconds, {}, show).With(Ease::OutQuad))
      .Append(Travel(this, 0.7f * seconds, {}, [show](float way) { show(1 - way); }).With(Ease::InQuad));
  flashes[side] = flash.OnComplete(rest).OnKill(rest);
}

}  // namespace DiceGame
