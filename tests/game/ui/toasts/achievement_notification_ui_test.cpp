#include "game/ui/toasts/achievement_notification_ui.h"

#include <gtest/gtest.h>

#include "engine/storage/file_news.h"
#include "engine/storage/paths.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(AchievementNotificationUITest, IsGoneInTimeWheneverTheScreenChangesMeanwhile) {
  std::filesystem::remove_all(UserFolder());
  // Other tests have damaged files.
  TakeFileNews();
  World world;
  TestTurn& turn = AddTestRun(world);
  world.Create("Viewer").Add<FaceLayoutViewer>();
  EnsureToasts();
  auto& toasts = AchievementNotificationUI::Instance();
  const Widget& card = *toasts.Get<Widget>();
  const auto wait = [&world](float seconds) {
    for (; seconds > 0; seconds -= 0.02f) world.RunFrame(0.02f);
  };
  const float whole = toasts.slideInDuration + toasts.displayDuration + toasts.slideOutDuration;
  for (float change = 0.1f; change < whole; change += 0.1f) {
    turn.Enter(GameState::Rolling);
    toasts.TestNotification();
    wait(change);
    turn.Enter(GameState::Dialog);
    wait(0.2f);
    EXPECT_TRUE(card.Opacity() == 1 || change >= whole - 1) << change;
    wait(whole - change);
    EXPECT_EQ(card.Opacity(), 0) << change;
    wait(toasts.pauseBetween);
  }
}

}  // namespace
