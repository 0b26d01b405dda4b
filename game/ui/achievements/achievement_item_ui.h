#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/services/achievement_data.h"

namespace DiceGame {

// One achievement, and how far the player is with it.
class AchievementItemUI final : public Engine::Component {
 public:
  static constexpr Engine::Vec2 Size{554, 148};
  float hoverScale = 1.05f;
  float hoverDuration = 0.2f;

  void Setup(const AchievementData& achievement);

  // Builds the row on this component's image.
  void Created() override;

 private:
  void Hover(bool isHovered);

  Engine::Image* iconImage = nullptr;
  Engine::Label* titleText = nullptr;
  Engine::Label* descriptionText = nullptr;
  Engine::Label* progressText = nullptr;
  Engine::Image* unlockedBadge = nullptr;
  Engine::Image* progressBarContainer = nullptr;
  Engine::Image* progressBar = nullptr;
  Engine::Tween hovering;
};

AchievementItemUI& AddAchievementItem(const Engine::Widget& parent);

}  // namespace DiceGame
