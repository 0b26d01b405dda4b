#pragma once

#include <string>

#include "engine/objects/single.h"

namespace DiceGame {

// Watches whether cards stay in the feed. Changes nothing.
class EffectLoggerMemoryMonitor final : public Engine::Single<EffectLoggerMemoryMonitor> {
 public:
  // Seconds of real time between two reports in the log; 0 for none.
  float logInterval = 30;
  // More cards than these are a leak, and each frame with one is warned of.
  size_t activeNotificationsThreshold = 10;

  std::string GetStatistics() const;
  // What is wrong, or that nothing is.
  std::string ValidateSystemIntegrity() const;

  void Frame() override;

 private:
  double lastLogTime = 0;
  size_t peakActiveNotifications = 0;
};

}  // namespace DiceGame
