#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/faces/dice_face_instance.h"
#include "game/ui/shark/shark_portrait.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

enum class DebtState { Completed, Active, Locked };

// The card of one of the table's three debts. The one that is due next can be skipped, unless it is the collector's:
// on his card he stands himself.
class DebtIndicatorUI final : public Engine::Component {
 public:
  // Seconds, and canvas units that the card comes down by and falls by.
  float enterDuration = 0.35f;
  float enterDistance = 240;
  float exitDuration = 0.6f;
  float exitDistance = 900;

  // 1 to 3.
  void Initialize(int debtNumber);
  void UpdateAmount(int amount);
  void SetState(DebtState state);
  // The rarest face that the player would get for skipping the debt; nothing where it can't be skipped.
  void ShowSkipReward(const FaceInstancePtr& face);
  SharkPortrait* Shark() const { return shark; }

  // Comes down to its place on the screen.
  void AnimateEnter(Engine::Vec2 home, float delay);
  // Goes there from where it stands.
  void MoveTo(Engine::Vec2 home);
  void AnimateHighlight();
  // Falls off the screen.
  void AnimateExit();

  Engine::Event<> OnSkipRequested;

 private:
  void ExplainSkip();
  void Restore();
  void SetColors(Engine::Color edge, Engine::Color amount, float opacity);

  Engine::Image* card = nullptr;
  Engine::Label* amountText = nullptr;
  Engine::Label* stateText = nullptr;
  Engine::Image* lock = nullptr;
  Engine::Widget* reward = nullptr;
  Engine::Label* skipRewardText = nullptr;
  Engine::Image* skipRewardIcon = nullptr;
  Engine::Button* skipButton = nullptr;
  SharkPortrait* shark = nullptr;
};

}  // namespace DiceGame
