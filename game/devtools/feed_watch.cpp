/*
 * Counts the notification cards under the feed and reports them with the memory in use. The peak
 * is kept between calls until the program ends. The red line appears above twice the feed's own
 * limit: with a limit of 5, at 11 cards.
 */
#include "game/devtools/feed_watch.h"

#include "engine/base/memory.h"
#include "game/ui/feed/effect_activation_logger.h"

namespace DiceGame {

std::string ReportFeed() {
  const auto* feed = dynamic_cast<EffectActivationLogger*>(NoticeFeed::Find());
  if (!feed) return "There is no feed.";
  // With those that are on their way out.
  const size_t cards = feed->GetObject().GetAllInChildren<EffectActivationNotificationUI>().size();
  static size_t most = 0;
  most = std::max(most, cards);
  std::string report = fmt::format("Cards: {}\nPeak: {}\nMemory: {} MB", cards, most, Engine::UsedMemory());
  if (cards > 2 * feed->maxNotifications) report += "\n<color=red>Cards don't leave the feed.</color>";
  return report;
}

}  // namespace DiceGame
