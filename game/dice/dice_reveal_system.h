#pragma once

#include "engine/time/routine.h"
#include "game/dice/dice_controller.h"

namespace DiceGame {

class DiceFaceRenderer;

// Turns a roll into something to read and to enjoy: flashes the side that comes up while the die rolls, finds the side
// that it comes to rest on, and shows that one when it is the die's turn.
class DiceRevealSystem final : public Engine::Component {
 public:
  // Seconds. A die that spins faster than the threshold (radians a second) flashes quickly.
  float fastFlashDuration = 0.1f;
  float slowFlashDuration = 0.3f;
  float fastRollThreshold = 2;
  // Of the flashes while rolling, from 0 to 1; the last one is always full.
  float flashStrength = 0.6f;
  float sideCheckInterval = 0.05f;

  // Seconds that the die must be still before it is read, and after which it is read however it lies.
  float settleVerificationTime = 0.05f;
  float maxSettleWaitTime = 5;
  // A die that balances on an edge is nudged this often. More impulse makes it jump.
  int maxAttemptsBeforeBestMatch = 2;
  float edgeTipForce = 3.75f;
  float edgeTipTorque = 3;

  float revealDuration = 0.35f;
  // The last die of a throw has waited less than this.
  float longestWait = 2;
  float revealScaleMultiplier = 1.2f;
  // Impulse of the hop.
  float revealPopForce = 4;

  Engine::Event<int> OnSideChanged;
  Engine::Event<int> OnFinalReveal;
  Engine::Event<> OnRevealComplete;

  // From the throw until the side is found.
  bool IsRevealing() const { return following.IsRunning() || finding.IsRunning(); }
  bool IsWaitingForRevealTrigger() const { return isWaitingForRevealTrigger; }
  bool IsRevealAnimationPlaying() const { return isAnimationPlaying; }
  // The body takes this place at once, as nothing that a throw may meet depends on an animation; what the player sees
  // of it follows as the die shows its side.
  void StepAside(Engine::Vec3 position, Engine::Quat rotation);
  // Shows the side that lies up; for a die that isn't waiting for it, it is complete at once.
  void TriggerReveal();

  void Created() override;
  void Deactivated() override;

 private:
  void HandleThrown(DiceController&);
  void HandleSettled(DiceController&);
  Engine::Routine FollowSides();
  Engine::Routine FindSide();
  int ReadSide() const;
  void Nudge();
  void LetPictureFollow(Engine::Vec3 start, Engine::Quat startRotation);
  void Hop();
  void FinishReveal(Engine::Vec3 place, Engine::Quat rotation);

  DiceController* controller = nullptr;
  DiceFaceRenderer* faces = nullptr;
  Engine::RoutineHandle following, finding;
  bool isWaitingForRevealTrigger = false;
  bool isAnimationPlaying = false;
};

}  // namespace DiceGame
