#pragma once

#include "engine/objects/event.h"
#include "engine/time/routine.h"
#include "game/ui/tutorial/tutorial_data.h"

namespace DiceGame {

// Plays the tutorials of a run: each when its screen is there for the first time, and again whenever the player asks.
class TutorialSystem final : public ActionGate {
 public:
  static TutorialSystem& Instance() { return static_cast<TutorialSystem&>(ActionGate::Instance()); }

  // Seconds in which the player sees a new screen before it is explained.
  float tutorialStartDelay = 0.5f;

  // The one that explains what is on the screen; nothing where there is none, or where it isn't all in sight yet.
  const TutorialData* GetTutorialOnScreen() const;
  // Another one that runs is cancelled.
  void PlayTutorial(const TutorialData& tutorial, int firstStep = 0);
  // Does nothing while the step insists on an action.
  void NextStep();
  // It counts as not seen, and comes back with its screen after the next throw.
  void CancelTutorial();

  const TutorialData* GetCurrentTutorial() const { return current; }
  int GetCurrentStepIndex() const { return stepIndex; }
  // Nothing while no tutorial runs.
  const TutorialStep* GetCurrentStep() const { return current ? &current->steps[stepIndex] : nullptr; }
  // Whether the player must do something before he can go on.
  bool IsWaitingForAction() const;
  // Whether the main button, and Enter with it, does what he is asked for, or goes on with what he has begun.
  bool IsUnderWay() const;
  // Where he is only invited to try something, he may also hear first what comes next.
  bool CanGoOn() const;

  bool IsActionAllowed(PlayerAction action) const override;
  bool IsExplaining() const override { return current; }
  bool TakesEnter() const override { return current && takesEnter; }
  void SetTakesEnter(bool takes) { takesEnter = takes; }
  void CompleteAction(PlayerAction action);

  // Also for the first step.
  Engine::Event<const TutorialStep&> OnStepChanged;
  // The player has done what the step asks for.
  Engine::Event<PlayerAction> OnActionCompleted;
  Engine::Event<> OnTutorialEnded;

  void Created() override;

 private:
  void ListenForActions();
  void HandleThrow();
  void HandleScreenChanged();
  void HandleTutorialsEnabledChanged(bool enabled);
  const TutorialData* FindTutorial() const;
  bool ShouldAutoPlay(const TutorialData& tutorial) const;
  Engine::Routine PlayWhenInSight(const TutorialData* tutorial);
  int FirstStepLeft(const TutorialData& tutorial) const;
  void ShowStep(int index);
  void CompleteTutorial();
  void Interrupt();
  void End();

  // For what was there when the screen last changed.
  const TutorialData* last = nullptr;
  const TutorialData* current = nullptr;
  // Since the last throw.
  std::set<const TutorialData*> cancelled;
  // The first step that is still to be said, of each that was interrupted there or had to leave it out.
  std::map<const TutorialData*, int> resumeAt;
  int stepIndex = 0;
  bool isActionCompleted = false;
  bool takesEnter = false;
  InputBlock inputBlock;
};

}  // namespace DiceGame
