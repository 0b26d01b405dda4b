#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/base/random.h"
#include "engine/objects/object.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Shakes cameras for a moment when something hits hard, and puts them back exactly where they were.
class CameraShakeManager : public Engine::Single<CameraShakeManager> {
 public:
  bool enableShake = true;
  // Scales every shake.
  float shakeMultiplier = 1;
  // No camera moves further than this, in the room's units.
  float maxShakeMagnitude = 0.5f;
  // Slower impacts don't shake; from the upper speed on it gets no stronger.
  float minImpactVelocity = 8, maxImpactVelocity = 25;
  float baseShakeMagnitude = 0.03f, maxShakeMagnitudeAtMaxVelocity = 0.12f;
  // Seconds, at the slowest and the fastest impact.
  float minShakeDuration = 0.03f, maxShakeDuration = 0.1f;
  // A larger one keeps the strong shakes for the very fastest impacts.
  float shakePowerCurve = 2.5f;
  // Frames between two places of the camera, at least 1; more make the shake coarser.
  int shakeUpdateInterval = 2;

  float MinImpactVelocity() const { return minImpactVelocity; }
  float MaxImpactVelocity() const { return maxImpactVelocity; }

  // A shake that isn't stronger than the running one is lost.
  void ShakeFromImpact(float impactVelocity);
  void Shake(float magnitude, float duration);

  // The camera rests where it is now.
  void RegisterCamera(Engine::Object* camera);
  void UnregisterCamera(Engine::Object* camera);
  void SetShakeEnabled(bool enabled);
  void SetShakeMultiplier(float multiplier);

  // Takes the scene's camera when none was registered.
  void Started() override;
  void LateFrame() override;
  void Deactivated() override { StopShake(); }

 private:
  struct Shaken {
    Engine::Ref<Engine::Object> object;
    Engine::Vec3 rest;
  };

  bool MayShake() const;
  void StopShake();
  void MoveCameras(Engine::Vec3 offset);

  std::vector<Shaken> cameras;
  Engine::Random random;
  bool isShaking = false;
  float currentShakeMagnitude = 0;
  float currentShakeDuration = 0;
  double shakeStartTime = 0;
  int frameCounter = 0;
};

}  // namespace DiceGame
