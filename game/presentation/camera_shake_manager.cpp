/*
 * Moves the registered cameras by random offsets around their stored rest positions while a shake
 * is running. An impact speed becomes a magnitude and a duration, which Shake keeps as the one
 * running shake. LateFrame fades it until its time is up, and StopShake returns the cameras to
 * rest.
 */
#include "game/presentation/camera_shake_manager.h"

#include "engine/drawing/camera.h"
#include "engine/objects/world.h"
#include "game/persistence/game_settings.h"

namespace DiceGame {

using namespace Engine;

namespace {
bool IsShakeWanted() { return GameSettings::Instance().IsScreenShakeEnabled(); }
}  // namespace

void CameraShakeManager::Started() {
  if (!cameras.empty()) return;
  if (const Camera* camera = World::Current().Find<Camera>()) return RegisterCamera(&camera->GetObject());
  Log::Warning("[CameraShakeManager] No cameras found! Shake effects will not work.");
}

bool CameraShakeManager::MayShake() const { return enableShake && !cameras.empty() && IsShakeWanted(); }

void CameraShakeManager::ShakeFromImpact(float impactVelocity) {
  if (impactVelocity < minImpactVelocity) return;
  // With the default values, a speed of 16.5 lies halfway (8.5 / 17 = 0.5), and 0.5 to the power
  // 2.5 gives a strength of about 0.18.
  const float speed = (impactVelocity - minImpactVelocity) / (maxImpactVelocity - minImpactVelocity);
  const float strength = std::pow(std::clamp(speed, 0.0f, 1.0f), shakePowerCurve);
  Shake(Lerp(baseShakeMagnitude, maxShakeMagnitudeAtMaxVelocity, strength),
        Lerp(minShakeDuration, maxShakeDuration, strength));
}

void CameraShakeManager::Shake(float magnitude, float duration) {
  if (!MayShake()) return;
  const float allowed = std::clamp(magnitude * shakeMultiplier, 0.0f, maxShakeMagnitude);
  // The comparison is with the full magnitude of the running shake, not with what has faded. A
  // stronger one replaces it and starts the clock anew.
  if (isShaking && allowed <= currentShakeMagnitude) return;
  isShaking = true;
  currentShakeMagnitude = allowed;
  currentShakeDuration = duration;
  shakeStartTime = World::Current().GameClock().now;
  frameCounter = 0;
}

void CameraShakeManager::LateFrame() {
  if (!isShaking) return;
  // The player may switch shaking off in the middle of a shake.
  if (!IsShakeWanted()) return StopShake();
  ++frameCounter;
  const float elapsed = static_cast<float>(World::Current().GameClock().now - shakeStartTime);
  if (elapsed >= currentShakeDuration) return StopShake();
  // In the frames between, the cameras keep their last offset.
  if (frameCounter % shakeUpdateInterval != 0) return;
  const float progress = elapsed / currentShakeDuration;
  // Fades slowly at first: half of the time leaves 0.875 of the magnitude, nine tenths about 0.27.
  const float reach = (1 - progress * progress * progress) * currentShakeMagnitude;
  const float x = random.Range(-reach, reach), y = random.Range(-reach, reach);
  // Along the view little would be seen, and the picture would seem to breathe.
  MoveCameras({x, y, 0.3f * random.Range(-reach, reach)});
}

void CameraShakeManager::MoveCameras(Vec3 offset) {
  for (const Shaken& camera : cameras) {
    if (!camera.object) continue;
    const auto* lens = camera.object->Get<Camera>();
    // The narrower the view, the farther the same step moves the picture.
    const float share = lens ? lens->fieldOfView / View{}.fieldOfView : 1;
    // Counted from the rest position, not the present one, so offsets never add up.
    camera.object->SetLocalPosition(camera.rest + share * offset);
  }
}

void CameraShakeManager::StopShake() {
  if (!isShaking) return;
  MoveCameras({0, 0, 0});
  isShaking = false;
  currentShakeMagnitude = 0;
}

void CameraShakeManager::RegisterCamera(Object* camera) {
  // A second registration during a shake would otherwise take a displaced position for the rest.
  if (!camera || std::ranges::count(cameras, camera, &Shaken::object)) return;
  cameras.push_back({camera, camera->LocalPosition()});
}

void CameraShakeManager::UnregisterCamera(Object* camera) {
  const auto known = std::ranges::find(cameras, camera, &Shaken::object);
  if (!camera || known == cameras.end()) return;
  if (isShaking) camera->SetLocalPosition(known->rest);
  cameras.erase(known);
}

void CameraShakeManager::SetShakeEnabled(bool enabled) {
  enableShake = enabled;
  if (!enabled) StopShake();
}

void CameraShakeManager::SetShakeMultiplier(float multiplier) { shakeMultiplier = std::clamp(multiplier, 0.0f, 1.0f); }

}  // namespace DiceGame
