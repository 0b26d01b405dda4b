#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/button.h"
#include "game/ui/shark/shark_portrait.h"

namespace DiceGame {

// The shark asks for a place on the player's wishlist, each time the menu starts. Meanwhile the menu rests behind a
// veil.
class WishlistPopupUI final : public Engine::Component {
 public:
  // Seconds.
  float openingDelay = 1.5f;
  float sadSharkDelayBeforeClose = 1;
  float fadeDuration = 0.3f;

  // Where there is no page to lead to, there is nothing to ask for.
  bool ShouldShow() const;
  void Hide();

  // Builds the prompt on this component's widget.
  void Created() override;

 private:
  void AddCard();
  Engine::Button& AddChoice(const char* text, float right, Engine::Look::ButtonKind kind, SharkPose poseWhenPointedAt,
                            Engine::Color veilWhenPointedAt);
  void Face(SharkPose pose, Engine::Color veilColor);
  void Show();
  void OnWishlistClicked();
  void OnCloseClicked();

  Engine::Image* veil = nullptr;
  Engine::Widget* card = nullptr;
  SharkPortrait* shark = nullptr;
  bool isClosing = false;
};

}  // namespace DiceGame
