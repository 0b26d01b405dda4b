#include "game/ui/menu/profile_die.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/lamp.h"
#include "engine/time/motion.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/interface.h"
#include "game/faces/dice_instance_data.h"
#include "game/look/die_side.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Where it hangs before it falls, and how fast it is then, in units a second: so close by it would seem to float.
constexpr Vec3 Spawn{0.5f, 1.1f, 0};
constexpr float FallingSpeed = 3;
// Degrees about the vertical axis: two sides are seen beside the upper one.
constexpr float RestingTurn = 35;
// Seconds of an appearance, and how far the die grows beyond its size on the way.
constexpr float AnimationDuration = 0.5f;
constexpr float PopScale = 1.2f;
constexpr float TurnOnArrival = 72, TurnOfPage = 54;

constexpr float FloatDistance = 3, FloatRotation = 180, FloatScale = 1.1f;

// How the room is seen: from the chair, or close above the felt with the die right of the middle.
struct Outlook {
  Vec3 eyes, lookAt, lamp;
  // In canvas units.
  Vec2 shift;
};
constexpr Outlook FromChair{{0, 10.5f, -7.5f}, {0, 0, -0.5f}, {3.5f, 13, -2.5f}, {0, 0}};
constexpr Outlook CloseBy{{0.5f, 3.05f, -3.15f}, {0.5f, 0.5f, 0}, {4, 11, -7}, {330, 81}};
constexpr float LeaningDuration = 0.45f;

// What shows between the faces of a set that is still locked.
const Color LockedBody = Color::FromHex(0x17140F);

// Moves as smoothly as the game's dice.
class FallingMesh final : public MeshRenderer {
 public:
  using MeshRenderer::MeshRenderer;

 protected:
  Mat4 ShownPose() const override { return GetObject().GetInParents<Body>()->Smoothing() * MeshRenderer::ShownPose(); }
};

constexpr int UpperSide = 0, NearSide = 5;

Look::SideLook PrintOn(int side, const DiceProfile& profile) {
  return {side == UpperSide ? profile.menuIcon : side == NearSide ? "two-coins" : "", profile.frameColor};
}

Tween TurnTo(Object& object, float degrees, float seconds) {
  auto from = std::make_shared<Quat>();
  return Travel(
      &object, seconds, [from, &object] { *from = object.Rotation(); },
      [from, &object, degrees](float way) { object.SetRotation(AngleAxis(way * degrees, Up) * *from); });
}

}  // namespace

ProfileDie& AddProfileDie(MaterialRef felt) {
  World& world = World::Current();
  world.Create("Tabletop", nullptr, [](Object& table) {
    table.SetLocalPosition({0, -2, 0});
    table.Add<BoxCollider>(Vec3(60, 4, 60));
  });
  ProfileDie* die = nullptr;
  world.Create("Profile die", nullptr, [&](Object& object) {
    object.Add<Body>(Vec3(1)).SetBounce(0.2f);
    die = &object.Add<ProfileDie>();
    die->felt = std::move(felt);
    world.Create("Picture", &object, [](Object& picture) {
      std::vector<MaterialRef> materials;
      for (int part = 0; part <= DICE_SIDE_COUNT; ++part) materials.push_back(std::make_shared<Material>());
      picture.Add<FallingMesh>(RoundedCube(), materials);
    });
  });
  die->GetObject().SetActive(false);
  return *die;
}

void ProfileDie::Created() {
  body = Get<Body>();
  picture = GetObject().GetInChildren<MeshRenderer>(true);
  feltBefore = felt->GetColor("_BaseColor");
  body->OnImpact.Subscribe(this, [](const Impact& impact) {
    if (auto* sounds = SoundManager::Find()) sounds->PlayDiceGroundImpactSound(glm::length(impact.relativeVelocity));
  });
}

void ProfileDie::Show(const DiceProfile& profile, int direction) {
  animation.Kill();
  GetObject().SetActive(true);
  picture->GetObject().SetActive(true);
  Dress(profile);
  TintFelt(profile.feltColor);
  LeanOver(true);

  const float turn = direction == 0 ? TurnOnArrival : TurnOfPage * static_cast<float>(direction);
  body->SetKinematic(true);
  GetObject().SetPose(Spawn, AngleAxis(RestingTurn - turn, Up));
  Object& shown = picture->GetObject();
  if (!enableDiceAnimations) {
    GetObject().SetRotation(AngleAxis(RestingTurn, Up));
    shown.SetLocalScale(Vec3(1));
    return Drop();
  }
  shown.SetLocalScale(Vec3(direction == 0 ? 0 : 0.8f));
  Sequence sequence(this);
  sequence.Append(ScaleTo(shown, Vec3(PopScale), 0.4f * AnimationDuration).With(Ease::OutBack))
      .Join(TurnTo(GetObject(), turn, 0.4f * AnimationDuration))
      .Append(ScaleTo(shown, Vec3(1), 0.3f * AnimationDuration).With(Ease::InQuad));
  animation = sequence.OnComplete([this] { Drop(); });
}

void ProfileDie::Drop() {
  body->SetKinematic(false);
  body->Stop();
  body->SetVelocity({0, -FallingSpeed, 0});
}

void ProfileDie::Dress(const DiceProfile& profile) {
  picture->materials.back()->SetColor("_BaseColor", profile.IsUnlocked() ? profile.dieColor : LockedBody);
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    picture->materials[side]->SetColor("_BaseColor", profile.dieColor);
    picture->materials[side]->SetTexture("_BaseMap", Look::DieSide(PrintOn(side, profile)));
  }
  for (int side : {UpperSide, NearSide}) picture->materials[side]->SetColor("_BaseColor", Look::Ivory);
}

void ProfileDie::Expect(const DiceProfile& profile) const {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) Look::ExpectDieSide(PrintOn(side, profile));
}

void ProfileDie::TintFelt(Color color) {
  tinting.Kill();
  tinting = Animate<Color>(
      this, [this] { return felt->GetColor("_BaseColor"); }, [this](Color tint) { felt->SetColor("_BaseColor", tint); },
      color, AnimationDuration);
}

void ProfileDie::LeanOver(bool closely) {
  leaning.Kill();
  leaning = Animate<float>(
      this, [this] { return closeness; }, [this](float way) { closeness = way; }, closely ? 1 : 0, LeaningDuration);
  leaning.With(Ease::InOutQuad);
}

void ProfileDie::LateFrame() {
  auto* camera = World::Current().Find<Camera>();
  auto* lamp = World::Current().Find<Lamp>();
  if (!camera || !lamp) return;
  const auto mix = [this](auto Outlook::*part) { return glm::mix(FromChair.*part, CloseBy.*part, closeness); };
  const Vec3 eyes = mix(&Outlook::eyes);
  camera->GetObject().SetPose(eyes, LookAlong(mix(&Outlook::lookAt) - eyes));
  // The widgets around the die count from the middle in canvas units, whatever the window's shape.
  const Vec2 screen = Interface::Current().ScreenSize();
  camera->shift = mix(&Outlook::shift) * std::min(screen.x / Canvas::Units.x, screen.y / Canvas::Units.y) / screen;
  lamp->GetObject().SetPosition(mix(&Outlook::lamp));
}

void ProfileDie::Rise(float seconds) {
  animation.Kill();
  body->SetKinematic(true);
  Sequence sequence(this);
  sequence.Append(MoveTo(GetObject(), GetObject().Position() + FloatDistance * Up, seconds).With(Ease::InQuad))
      .Join(TurnTo(GetObject(), FloatRotation, seconds).With(Ease::Linear))
      .Join(ScaleTo(picture->GetObject(), Vec3(FloatScale), seconds));
  animation = sequence;
}

// Only its picture goes: the view has yet to lean back.
void ProfileDie::Hide() {
  animation.Kill();
  body->SetKinematic(true);
  picture->GetObject().SetActive(false);
  TintFelt(feltBefore);
  LeanOver(false);
}

}  // namespace DiceGame
