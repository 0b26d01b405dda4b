#pragma once

#include <cstdint>
#include <deque>
#include <string>

#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// Keeps the game small during a long evening: every few minutes, after a change of scene and when the player returns,
// pictures that nobody shows any more are forgotten, and what is free goes back to the system. Nothing that anybody
// still uses is touched, so no animation and no turn ever notices. A threshold of 0 is none.
class MemoryManager final : public Engine::Single<MemoryManager> {
 public:
  // Seconds of game time between two cleanups; the second one while memory is short. Less keeps the game smaller, and
  // lets it draw more pictures again.
  float cleanupIntervalSeconds = 240;
  float aggressiveCleanupInterval = 120;
  float memoryCheckInterval = 30;
  // MB. Above the first, cleanups come more often from then on; above the second, one comes at once.
  std::int64_t autoAggressiveThreshold = 0;
  std::int64_t emergencyThreshold = 0;
  // MB. One comes at once as well when the whole computer has less left than this.
  std::int64_t lowMemoryThreshold = 0;
  // MB a minute. Faster growth is told in the log when it goes on and on: a new screen and a full table aren't leaks.
  float memoryGrowthWarningThreshold = 20;
  // The thresholds follow from the computer's memory; otherwise these two hold on every computer.
  bool useAdaptiveThresholds = true;
  std::int64_t manualAutoAggressiveThreshold = 1024;
  std::int64_t manualEmergencyThreshold = 1536;

  static void EnsureExists();
  // For a computer with so many MB. To be called again when one of the choices above has changed.
  void SetThresholds(std::int64_t systemMemory);

  void ForceCleanup() { Clean("Manual"); }
  // At least 30 seconds.
  void SetCleanupInterval(float seconds);
  bool IsAggressiveModeEnabled() const { return isAggressive; }
  void SetAggressiveMode(bool enabled);
  void ResetEmergencyCounter() { emergencies = 0; }

  // 1 where a cleanup comes at once.
  float GetMemoryPressure() const;
  bool IsMemoryCritical() const { return GetMemoryPressure() > 1; }
  // What is used now, and how it came to that.
  std::string GetMemoryReport() const;

  // What it is for; then also the MB that it has freed.
  Engine::Event<const std::string&> OnCleanupStarting;
  Engine::Event<const std::string&, std::int64_t> OnCleanupCompleted;
  Engine::Event<float> OnMemoryPressureChanged;
  Engine::Event<bool> OnAggressiveModeChanged;

  void Created() override;

 private:
  struct MemorySnapshot {
    std::int64_t used;
    double time;
  };

  Engine::Routine CleanPeriodically();
  void RestartPeriodicCleanup();
  Engine::Routine Watch();
  void Check();
  void CheckPressure();
  void CheckSystem();
  void CheckGrowth();
  float GetGrowth() const;
  void AutoEnableAggressiveMode(const std::string& reason);
  void HandleEmergency();
  void Clean(const std::string& context);
  Engine::Routine CleanUp(std::string context);

  bool isCleaning = false;
  bool isAggressive = false;
  // Who switches it off again means it, until there is an emergency.
  bool wasAggressiveModeAutoEnabled = false;
  int emergencies = 0;
  bool isSystemShort = false;
  // In a row.
  int growingChecks = 0;
  float lastPressure = 0;
  double lastCleanup = 0;
  // The oldest first.
  std::deque<MemorySnapshot> history;
  Engine::RoutineHandle cleaning;
};

}  // namespace DiceGame
