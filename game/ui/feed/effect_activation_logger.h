#pragma once

#include <array>
#include <deque>

#include "engine/sound/clip.h"
#include "game/flow/notice_feed.h"
#include "game/ui/feed/effect_activation_notification_ui.h"

namespace DiceGame {

// The feed of what the faces did: a card for each notice, the newest at the bottom.
class EffectActivationLogger final : public NoticeFeed {
 public:
  // Cards on the screen; one more sends the oldest away.
  size_t maxNotifications = 5;
  // Seconds between two sounds of one type, and sounds of all types within a second: more is a rattle.
  float soundCooldownPerType = 0.1f;
  size_t maxSoundsPerSecond = 5;
  // Notices are heard, but no card holds the turn up.
  bool fastForwardMode = false;
  // In the order of the types.
  std::array<const Engine::Clip*, 6> sounds{
      Engine::Clip::Find("notice_bonus"),    Engine::Clip::Find("notice_multiplier"),
      Engine::Clip::Find("notice_breaking"), Engine::Clip::Find("notice_evolution"),
      Engine::Clip::Find("notice_chance"),   Engine::Clip::Find("notice_passive")};

  // A notice that can still be read is only counted up.
  void LogNotificationDetailed(const FaceNotice& notice);
  bool HasActiveNotifications() const override;
  void ClearAllNotifications();

  void Activated() override;

 private:
  using Card = Engine::Ref<EffectActivationNotificationUI>;

  void AddCard(const FaceNotice& notice);
  void PlaySound(NotificationType type);

  // The oldest first.
  std::vector<Card> cards;
  struct PlayedSound {
    NotificationType type;
    double time;
  };
  std::deque<PlayedSound> recentSounds;
};

// In the lower left corner of the canvas.
void BuildFeed(Engine::Widget& canvas);

}  // namespace DiceGame
