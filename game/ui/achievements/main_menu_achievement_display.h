#pragma once

#include "game/ui/achievements/achievement_item_ui.h"

namespace DiceGame {

// Three achievements on the menu that the player is close to; others each time the menu comes.
class MainMenuAchievementDisplay final : public Engine::Component {
 public:
  // They are drawn from so many that the player is closest to; otherwise the closest ones stand there, in their order.
  bool randomizeSelection = true;
  size_t randomPoolSize = 10;
  float fadeInDuration = 0.4f;

  void RefreshAchievements();

  // Builds the rows on this component's widget.
  void Created() override;
  void Activated() override { RefreshAchievements(); }

 private:
  std::vector<AchievementItemUI*> achievementItems;
};

}  // namespace DiceGame
