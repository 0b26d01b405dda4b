#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/faces/face_notice.h"

namespace DiceGame {

// One card of the feed: pops in, stays as long as it takes to read, and destroys itself.
class EffectActivationNotificationUI final : public Engine::Component {
 public:
  // Seconds.
  float slideInDuration = 0.3f;
  float displayDuration = 0.9f;
  float slideOutDuration = 0.2f;
  // Parts of the card's size: where the pop-in starts, and how far it overshoots.
  float startScale = 0.3f;
  float bounceScale = 1.08f;
  // Degrees that the card is tilted by when it comes.
  float entryRotation = 2;

  explicit EffectActivationNotificationUI(FaceNotice notice) : notice(std::move(notice)) {}
  // Builds the card on this component's widget.
  void Created() override;

  const FaceNotice& Notice() const { return notice; }
  // The same thing happened again.
  void IncrementStackCount();
  // Leaves at once.
  void Remove();

 private:
  void AddCount(const Engine::Widget& tile);
  void AddTexts(Engine::Widget& card);
  void Live();
  // The end of the card's life.
  void Leave(float seconds);

  FaceNotice notice;
  int stackCount = 1;
  Engine::Image* count = nullptr;
  Engine::Label* countText = nullptr;
  Engine::Tween life;
};

// Makes a card in the lower left corner of the feed.
EffectActivationNotificationUI& AddNotificationCard(const Engine::Widget& feed, const FaceNotice& notice);

}  // namespace DiceGame
