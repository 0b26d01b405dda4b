/*
 * Lets achievement toasts come up on a crowded screen and on one that changes, and follows them by
 * the opacity of their card. Time passes in steps of 0.02 s, so the waits in the tests are game
 * time.
 */
#include "game/ui/toasts/achievement_notification_ui.h"

#include <gtest/gtest.h>

#include "engine/storage/file_news.h"
#include "engine/storage/paths.h"
#include "engine/widgets/build.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct AchievementNotificationUITest : testing::Test {
  World world;
  TestTurn& turn = AddTestRun(world);
  AchievementNotificationUI& toasts = Begin();
  const Widget& card = *toasts.Get<Widget>();

  static AchievementNotificationUI& Begin() {
    // The folder is emptied before the toasts are set up, so no earlier achievement can bring one
    // of its own.
    std::filesystem::remove_all(UserFolder());
    // Other tests have damaged files.
    TakeFileNews();
    EnsureToasts();
    return AchievementNotificationUI::Instance();
  }
  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) world.RunFrame(0.02f);
  }
};

TEST_F(AchievementNotificationUITest, WaitsForRoomButNotForEver) {
  Canvas& screen = AddCanvas("Screen");
  Widget& crowd = AddWidget(screen, "Crowd", Place::Fill());
  // Twenty-five large buttons from edge to edge leave no free place for the card.
  for (float x : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
    for (float y : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
      AddButton(crowd, "Button", Place::At({x, y}, {0, 0}, {380, 210}), Engine::Look::ButtonKind::Plain, "Full");
  toasts.TestNotification();
  Wait(5);
  EXPECT_EQ(card.Opacity(), 0);
  crowd.GetObject().SetActive(false);
  Wait(1);
  EXPECT_EQ(card.Opacity(), 1);
  // It wasn't read yet.
  crowd.GetObject().SetActive(true);
  Wait(1);
  EXPECT_EQ(card.Opacity(), 0);
  // The crowd has been back for 116 s by the end of this wait. The toast comes then although there
  // is still no room.
  Wait(115);
  EXPECT_EQ(card.Opacity(), 1);
  Wait(10);
  EXPECT_EQ(card.Opacity(), 0);
}

TEST_F(AchievementNotificationUITest, IsGoneInTimeWheneverTheScreenChangesMeanwhile) {
  const float whole = toasts.slideInDuration + toasts.displayDuration + toasts.slideOutDuration;
  for (float change = 0.1f; change < whole; change += 0.1f) {
    turn.Enter(GameState::Rolling);
    toasts.TestNotification();
    Wait(change);
    turn.Enter(GameState::Dialog);
    Wait(0.2f);
    // Soon after the change the card must be there in full, except in the last second of its time.
    EXPECT_TRUE(card.Opacity() == 1 || change >= whole - 1) << change;
    // Together with the waits above this makes the whole time plus 0.2 s, so a change may not
    // prolong the toast.
    Wait(whole - change);
    EXPECT_EQ(card.Opacity(), 0) << change;
    // Lets the pause between two toasts pass, or the next round would begin late.
    Wait(toasts.pauseBetween);
  }
}

}  // namespace
