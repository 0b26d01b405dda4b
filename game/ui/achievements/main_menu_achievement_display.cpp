/*
 * Shows a few achievements that the player is close to. Created makes the rows once;
 * RefreshAchievements fills them again and fades the strip in, so it needs the rows to be there.
 */
#include "game/ui/achievements/main_menu_achievement_display.h"

#include "engine/base/random.h"
#include "engine/widgets/widget_tweens.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

using namespace Engine;

void MainMenuAchievementDisplay::Created() {
  constexpr int AchievementCount = 3;
  Widget& strip = *Get<Widget>();
  strip.SetLayout({.kind = Layout::Kind::Column, .spacing = 16, .align = {1, 1}});
  for (int row = 0; row < AchievementCount; ++row) achievementItems.push_back(&AddAchievementItem(strip));
}

void MainMenuAchievementDisplay::RefreshAchievements() {
  std::vector<const AchievementData*> closest = AchievementManager::Instance().GetClosestAchievements(randomPoolSize);
  // Mixes the whole pool, of which the rows then take the first entries.
  if (randomizeSelection) ShowRandom().Shuffle(closest);
  for (size_t row = 0; row < achievementItems.size(); ++row) {
    // With fewer achievements than rows, the spare rows are hidden: two leave the third one out.
    achievementItems[row]->GetObject().SetActive(row < closest.size());
    if (row < closest.size()) achievementItems[row]->Setup(*closest[row]);
  }
  Widget& strip = *Get<Widget>();
  // A fade still running from the last time would fight the new one over the opacity.
  KillTweens(&strip);
  strip.SetOpacity(0);
  FadeTo(strip, 1, fadeInDuration).With(Ease::OutQuad).InRealTime();
}

}  // namespace DiceGame
