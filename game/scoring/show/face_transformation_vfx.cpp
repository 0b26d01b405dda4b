/*
 * Shows and sounds the moment when a face evolves or breaks, and plays a face's own sound when it
 * becomes charged. Evolution and break events lead to the same two public methods that effects may
 * call directly, so both ways look alike. The flash starts at once, but the sounds share one queue
 * in time, kept in lastSound.
 */
#include "game/scoring/show/face_transformation_vfx.h"

#include "engine/objects/world.h"
#include "engine/sound/clip.h"
#include "engine/time/tween.h"
#include "game/dice/dice_face_renderer.h"
#include "game/faces/face_charged_state_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/scoring/face_evolution_system.h"

using namespace Engine;

namespace DiceGame {

namespace {

// Light, not colours of the display: below the lamp they are gold and a paler yellow.
constexpr Color EvolutionFlash{1.4f, 0.47f, 0.02f, 1};
constexpr Color DestructionFlash{1.4f, 0.62f, 0.18f, 1};
// Seconds.
constexpr float EvolutionDuration = 0.8f, DestructionDuration = 0.6f;
constexpr float SecondsBetweenSounds = 0.07f;

// A die without a face renderer just doesn't flash; its sound is still played.
void Flash(DiceInstanceData& die, int sideIndex, Color color, float seconds) {
  if (auto* faces = die.GetObject().GetInChildren<DiceFaceRenderer>()) faces->Flash(sideIndex, color, seconds);
}

}  // namespace

void FaceTransformationVFX::PlayEvolutionEffect(DiceInstanceData& die, int sideIndex) {
  Flash(die, sideIndex, EvolutionFlash, EvolutionDuration);
  PlayInTurn(&SoundManager::PlayFaceEvolutionSound);
}

void FaceTransformationVFX::PlayDestructionEffect(DiceInstanceData& die, int sideIndex) {
  Flash(die, sideIndex, DestructionFlash, DestructionDuration);
  PlayInTurn(&SoundManager::PlayFaceBreakSound);
}

void FaceTransformationVFX::PlayInTurn(void (SoundManager::*sound)()) {
  const double now = World::Current().GameClock().now;
  // Holds the time given to the latest sound. Three faces that change at second 10 are heard at
  // 10.07, 10.14 and 10.21. After a quiet spell the current time is the larger one, so the queue
  // starts afresh instead of from a moment long past.
  lastSound = std::max(lastSound, now) + SecondsBetweenSounds;
  Sequence(this).AppendPause(static_cast<float>(lastSound - now)).AppendCall([sound] { Play(sound); });
}

void FaceTransformationVFX::Activated() {
  FaceChargedStateManager::Instance().OnChargedStateChanged.SubscribeWhileActive(
      this, [](const FaceInstancePtr& face, bool isNowCharged) {
        auto* sounds = SoundManager::Find();
        const std::string& sound = face->FaceData().activationSound;
        // Losing the charge is silent, and so is a face whose data names no sound.
        if (isNowCharged && sounds && !sound.empty()) sounds->PlayCustomSound(Clip::Find(sound), 1, false);
      });
  auto& evolution = FaceEvolutionSystem::Instance();
  evolution.OnFaceEvolved.SubscribeWhileActive(
      this, [this](DiceInstanceData& die, int side, const auto&, const auto&) { PlayEvolutionEffect(die, side); });
  evolution.OnFaceBroke.SubscribeWhileActive(
      this, [this](DiceInstanceData& die, int side, const auto&) { PlayDestructionEffect(die, side); });
}

}  // namespace DiceGame
