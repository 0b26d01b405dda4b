/*
 * Counts the cards in the feed each frame, keeps the highest count, warns when there are too many
 * and writes a summary to the log at intervals. The two reporting methods count anew when asked
 * and can be called at any time; only Frame moves the peak.
 */
#include "game/devtools/effect_logger_memory_monitor.h"

#include "engine/base/log.h"
#include "engine/base/memory.h"
#include "game/ui/feed/effect_activation_notification_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// With those that are on their way out.
size_t CountNotifications() { return World::Current().FindAll<EffectActivationNotificationUI>().size(); }

}  // namespace

void EffectLoggerMemoryMonitor::Frame() {
  const size_t notifications = CountNotifications();
  peakActiveNotifications = std::max(peakActiveNotifications, notifications);
  // Exactly the threshold is still fine: with 10, the warning starts at the eleventh card.
  if (notifications > activeNotificationsThreshold)
    Log::Warning("[EffectLoggerMemoryMonitor] Active notifications ({}) exceeds threshold ({})!", notifications,
                 activeNotificationsThreshold);

  const double now = World::Current().RealClock().now;
  // An interval of 0 or less ends the summaries but not the warnings above. Since lastLogTime
  // starts at 0, the first summary waits until the clock has reached the interval.
  if (logInterval <= 0 || now - lastLogTime < logInterval) return;
  lastLogTime = now;
  Log::Info("[EffectLoggerMemoryMonitor] {}", GetStatistics());
}

std::string EffectLoggerMemoryMonitor::GetStatistics() const {
  // The current count is fresh while the peak dates from the last Frame, so cards added since then
  // can put it above the peak.
  return fmt::format(
      "Effect Logger System Statistics:\n  Active Notifications: {}\n  Peak Active Notifications: {}\n"
      "  Allocated Memory: {} MB\n",
      CountNotifications(), peakActiveNotifications, UsedMemory());
}

std::string EffectLoggerMemoryMonitor::ValidateSystemIntegrity() const {
  const size_t count = CountNotifications();
  return count > activeNotificationsThreshold ? fmt::format("⚠ Too many active notifications: {}", count)
                                              : "System integrity validated - no issues found!";
}

}  // namespace DiceGame
