#pragma once

#include "engine/drawing/mesh_renderer.h"
#include "engine/physics/body.h"
#include "engine/time/tween.h"
#include "game/faces/dice_instance_data.h"
#include "game/look/die_look.h"

namespace DiceGame {

// Shows a die with the faces on its sides. Each side has a material of its own, so that it can light up alone.
class DiceFaceRenderer final : public Engine::MeshRenderer {
 public:
  DiceFaceRenderer();

  // Its "_BaseColor" tints the face's picture and the ground behind it.
  Engine::Material& GetMaterialForSide(int sideIndex) const { return *materials[sideIndex]; }
  // The colours of a side that nothing lights up.
  Engine::Color RestingGround(int sideIndex) const;
  Engine::Color RestingGlow(int sideIndex) const;
  // Pictures turn by quarters until they stand upright for the player of a die that lies like this.
  void StandUpright(Engine::Quat rotation, float seconds);
  // As they are printed: for those who turn the die themselves.
  void LieAsPrinted(float seconds);
  // Dimmed, under a lock; both fade in and out.
  void SetLocked(int sideIndex, bool locked);
  // Makes a side light up for a moment, at strength 1 in full brass, and hardly where it is blank. A new flash of the
  // same side cuts the last one short.
  void Flash(int sideIndex, float strength, float seconds);
  // The same in a colour; beyond 1 it glows.
  void Flash(int sideIndex, Engine::Color peak, float seconds);

  const DieLook& GetLook() const { return look; }
  void SetLook(const DieLook& newLook);
  // Takes away all that the die's run has left on it: locks, lights, rims.
  void Forget();

  void Created() override;
  void AddTo(Engine::Picture& picture) override;

 protected:
  Engine::Mat4 ShownPose() const override { return body->Smoothing() * MeshRenderer::ShownPose(); }

 private:
  void ShowAtRest(int sideIndex);
  void Paint(int sideIndex);
  void TurnPicture(int sideIndex, float radians, float seconds);
  void FadeFromPresentPicture(int sideIndex, float seconds);

  DieLook look;
  DiceInstanceData* data = nullptr;
  Engine::Body* body = nullptr;
  std::array<bool, DICE_SIDE_COUNT> needsPaint{};
  std::array<bool, DICE_SIDE_COUNT> isLocked{};
  // What a side has shown until now, on its way out; nothing where no picture changes.
  std::vector<Engine::MaterialRef> fading{DICE_SIDE_COUNT};
  std::array<Engine::Tween, DICE_SIDE_COUNT> flashes, turns, fades;
};

}  // namespace DiceGame
