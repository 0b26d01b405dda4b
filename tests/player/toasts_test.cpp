/*
 * Makes sure that notifications don't lie on text the player is reading. The test plays a short
 * scenario to reach each place, queues an achievement there and keeps raising face notices while
 * it steps through 600 frames. In each frame that shows the card fully, CoveredText looks for a
 * label beneath it.
 */
#include <gtest/gtest.h>

#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/middle_on_screen.h"
#include "game/faces/face_notice.h"
#include "game/ui/toasts/achievement_notification_ui.h"
#include "tests/player/words.h"

using namespace Engine;

namespace DiceGame::Scenarios {
namespace {

// What can no longer be read because the card lies on it.
std::string CoveredText(const Widget& card) {
  for (const Interface::Item& item : Interface::Current().Items()) {
    const auto* label = dynamic_cast<const Label*>(item.widget);
    // Widgets that aren't labels give null here, and the order of the conditions keeps them from
    // being asked for an opacity or a text.
    const bool isRead = label && item.opacity > 0.5f && !label->Shown().empty();
    // The card's own labels lie on it by nature, so they are left out. Of the others only the
    // middle counts: a label whose edge reaches under the card passes.
    if (isRead && !label->GetObject().GetInParents<AchievementNotificationUI>() &&
        card.Contains(MiddleOnScreen(*label)))
      return label->Shown();
  }
  return "";
}

TEST(Toasts, CoverNothingThatIsRead) {
  const char* places[] = {
      R"json({ "dice": [{}, {}, {}, {}, {}, {}], "steps": [{ "roll": [0, 0, 0, 0, 0, 0] },
           { "set": { "pips": 9, "offers": ["Lens"] } }, { "submit": true }, { "click": "Lens" },
           { "click": "Place Faces (1)" }, { "expect": { "see": "Die 6" } }] })json",
      R"json({ "dice": [{}, {}, {}], "steps": [{ "roll": [0, 0, 0] }, { "click": "Continue" }] })json",
      R"json({ "tutorials": true, "dice": [{}, {}, {}], "steps": [{ "click": "Next" }, { "click": "Next" },
           { "click": "Start" }, { "set": { "pips": 9 } }, { "roll": [0, 0, 0] }, { "submit": true },
           { "expect": { "see": "Every round pays you in pips." } }] })json",
      R"json({ "tutorials": true, "dice": [{}, {}, {}, {}, {}, {}], "steps": [{ "click": "Next" }, { "click": "Next" },
           { "click": "Start" }, { "set": { "offers": ["Lens"], "pips": 9 } }, { "roll": [0, 0, 0, 0, 0, 0] },
           { "submit": true }, { "click": "Skip tips" }, { "click": "Lens" }, { "click": "Place Faces (1)" },
           { "expect": { "see": "All six sides. In play, you never see opposite ones." } }, { "wait": 0.5 }] })json",
      R"json({ "scene": "Menu", "steps": [{ "click": "Achievements" }, { "wait": 0.5 }] })json",
      R"json({ "scene": "Menu", "steps": [{ "click": "Settings" }, { "wait": 0.5 }] })json"};
  for (const char* place : places) {
    Player player;
    player.Play(Json::parse(place));
    auto& toasts = AchievementNotificationUI::Instance();
    toasts.QueueNotification({"key", "The Collector Smiled", "He has never done that before, and it didn't suit him."});
    const Widget& card = *toasts.Get<Widget>();
    int seen = 0;
    for (int frame = 0; frame < 600; ++frame) {
      // Raises a notice in frames 0, 10, 20 and so on, 60 for each place.
      if (frame % 10 == 0)
        OnFaceNotice().Raise({fmt::format("Face {}", frame), "has done something that takes a few lines", "$3"});
      player.Frame();
      // A card that is still fading in or out is neither checked nor counted.
      if (card.Opacity() < 1) continue;
      ++seen;
      // Ends the whole test at the first covered text, so the places after it aren't played.
      ASSERT_EQ(CoveredText(card), "") << place << "\nframe " << frame;
    }
    // Without this, a card that never showed would pass, since nothing would have been compared.
    EXPECT_GT(seen, 60) << place;
  }
}

}  // namespace
}  // namespace DiceGame::Scenarios
