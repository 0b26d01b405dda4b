/*
 * Measures the memory in use at intervals and frees unused sprites and die sides: regularly, after
 * a new scene or regained focus, and in need. Created sets the thresholds and starts two routines,
 * one that cleans and one that checks. Each check adds a snapshot to the history, from which
 * pressure and growth are judged, and may switch on the aggressive mode or ask for an emergency
 * cleanup. All cleanups go through Clean, which lets one run at a time. Amounts are in MB.
 */
#include "game/flow/memory_manager.h"

#include <future>

#include "engine/base/log.h"
#include "engine/base/memory.h"
#include "engine/sprites/shapes.h"
#include "game/look/die_side.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr size_t MaxHistory = 20;
// Checks that growth is measured over.
constexpr size_t GrowthSpan = 4;
// Measurements in a row that must find it before it's told.
constexpr int LongGrowth = 10;
// This many cleanups in need don't come from a small computer.
constexpr int MaxEmergencies = 3;
constexpr float ShortestInterval = 30;
// Seconds until the rush of a new scene, or of a window that comes back, is over.
constexpr float SceneDelay = 0.5f;
constexpr float FocusDelay = 1;

}  // namespace

void MemoryManager::EnsureExists() {
  if (!Find()) World::Current().Create("MemoryManager").Add<MemoryManager>();
}

// With 8192 MB the adaptive thresholds are 4096 and 5488. With 1000 MB the halves and shares would
// be 500 and 670, so the lower limits of 512 and 768 hold instead.
void MemoryManager::SetThresholds(std::int64_t systemMemory) {
  autoAggressiveThreshold =
      useAdaptiveThresholds ? std::max<std::int64_t>(512, systemMemory / 2) : manualAutoAggressiveThreshold;
  emergencyThreshold =
      useAdaptiveThresholds ? std::max<std::int64_t>(768, systemMemory * 67 / 100) : manualEmergencyThreshold;
  // A twentieth of the system's memory, whether or not the other thresholds are adaptive: 409 of
  // 8192 MB.
  lowMemoryThreshold = systemMemory / 20;
}

void MemoryManager::Created() {
  GetObject().Survive();
  SetThresholds(SystemMemory());
  World::Current().OnSceneLoaded.Subscribe(this, [this](const std::string& scene) {
    // The name is copied, since the reference may no longer hold when the delayed call comes.
    CallLater(this, SceneDelay, [this, scene] { Clean("Scene: " + scene); });
  });
  World::Current().OnFocusChanged.Subscribe(this, [this](bool hasFocus) {
    if (hasFocus) CallLater(this, FocusDelay, [this] { Clean("Focus Gained"); });
  });
  RestartPeriodicCleanup();
  StartRoutine(this, Watch());
}

// Cleaning.

void MemoryManager::RestartPeriodicCleanup() {
  // Without this the old routine would go on cleaning beside the new one.
  cleaning.Stop();
  cleaning = StartRoutine(this, CleanPeriodically());
}

Routine MemoryManager::CleanPeriodically() {
  while (true) {
    // The interval is read when a wait begins. A wait under way keeps its length, which is why
    // changes restart the routine.
    co_await Seconds(isAggressive ? aggressiveCleanupInterval : cleanupIntervalSeconds);
    Clean("Periodic");
  }
}

void MemoryManager::SetCleanupInterval(float seconds) {
  cleanupIntervalSeconds = std::max(ShortestInterval, seconds);
  RestartPeriodicCleanup();
}

void MemoryManager::SetAggressiveMode(bool enabled) {
  // Setting the mode it already has neither restarts the wait nor raises the event.
  if (std::exchange(isAggressive, enabled) == enabled) return;
  Log::Info("[MemoryManager] Aggressive mode {}", enabled ? "enabled" : "disabled");
  RestartPeriodicCleanup();
  OnAggressiveModeChanged.Raise(enabled);
}

void MemoryManager::Clean(const std::string& context) {
  // A request that comes during a cleanup is dropped, not queued, even an emergency.
  if (!std::exchange(isCleaning, true)) StartRoutine(this, CleanUp(context));
}

// Takes its own copy of the context, because the routine outlives the call that started it.
Routine MemoryManager::CleanUp(std::string context) {
  OnCleanupStarting.Raise(context);
  const std::int64_t before = UsedMemory();
  // To free many pictures takes longer than a frame.
  auto free = [sides = Look::ForgetUnusedSides(), sprites = ForgetUnusedSprites()]() mutable {
    // The unused sides and sprites were collected when the lambda was made. Only letting go of
    // them is left to the task.
    sides.clear();
    sprites.clear();
    ReturnFreedMemory();
  };
  // The library may choose to defer the task. Then the loop below ends at once, and wait() does
  // the work right here.
  const std::future<void> freeing = std::async(std::launch::async | std::launch::deferred, std::move(free));
  while (freeing.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await NextFrame();
  freeing.wait();
  // Cleared before the completion event, so a listener may ask for another cleanup.
  isCleaning = false;
  lastCleanup = World::Current().RealClock().now;
  const std::int64_t after = UsedMemory();
  // An emergency that freed something takes one off the count. Those from CheckSystem never added
  // to it, hence the limit at 0.
  if (context == "Emergency" && after < before) emergencies = std::max(0, emergencies - 1);
  Log::Info("[MemoryManager] Cleanup complete ({}, freed {}MB) | {}MB", context, before - after, after);
  OnCleanupCompleted.Raise(context, before - after);
}

// Watching.

Routine MemoryManager::Watch() {
  while (true) {
    co_await Seconds(memoryCheckInterval);
    Check();
  }
}

void MemoryManager::Check() {
  // The snapshot goes in first, because the checks below read the newest one.
  history.push_back({UsedMemory(), World::Current().RealClock().now});
  if (history.size() > MaxHistory) history.pop_front();
  CheckPressure();
  CheckSystem();
  CheckGrowth();
}

void MemoryManager::CheckPressure() {
  const float pressure = GetMemoryPressure();
  // The last value moves only when the event is raised, so slow drift adds up: from 0.50, a step
  // to 0.53 is silent and one to 0.56 is told.
  if (std::abs(pressure - lastPressure) > 0.05f) OnMemoryPressureChanged.Raise(lastPressure = pressure);
  const std::int64_t used = history.back().used;
  if (IsMemoryCritical())
    HandleEmergency();
  else if (autoAggressiveThreshold > 0 && used > autoAggressiveThreshold && !wasAggressiveModeAutoEnabled)
    AutoEnableAggressiveMode(
        fmt::format("Memory ({}MB) exceeds auto-aggressive threshold ({}MB).", used, autoAggressiveThreshold));
}

void MemoryManager::AutoEnableAggressiveMode(const std::string& reason) {
  if (isAggressive) return;
  Log::Warning("[MemoryManager] {}", reason);
  wasAggressiveModeAutoEnabled = true;
  SetAggressiveMode(true);
}

void MemoryManager::HandleEmergency() {
  Log::Warning("[MemoryManager] EMERGENCY: Memory ({}MB) exceeds threshold ({}MB)!", history.back().used,
               emergencyThreshold);
  // Counts each check that finds the memory critical, also when Clean drops the request because
  // one is running.
  if (++emergencies >= MaxEmergencies)
    Log::Error("[MemoryManager] CRITICAL: {} emergency cleanups! Memory leak likely.", emergencies);
  AutoEnableAggressiveMode("Auto-enabling aggressive mode due to critical memory.");
  Clean("Emergency");
}

void MemoryManager::CheckSystem() {
  const bool isShort = AvailableMemory() < lowMemoryThreshold;
  // Acts only when the shortage begins. While it lasts, further checks stay silent, and its end
  // arms the warning again.
  if (std::exchange(isSystemShort, isShort) || !isShort) return;
  Log::Warning("[MemoryManager] LOW MEMORY WARNING from system! Initiating emergency cleanup.");
  Clean("Emergency");
}

void MemoryManager::CheckGrowth() {
  const float growth = GetGrowth();
  // A threshold of 0 or less turns the warning off.
  const bool isHigh = memoryGrowthWarningThreshold > 0 && growth > memoryGrowthWarningThreshold;
  growingChecks = isHigh ? growingChecks + 1 : 0;
  // Tells at the 10th high check in a row, then at the 20th and so on. One lower check starts the
  // count anew.
  if (growingChecks == 0 || growingChecks % LongGrowth != 0) return;
  Log::Warning("[MemoryManager] High memory growth: {:.1f}MB/min (threshold: {}MB/min). Possible leak!", growth,
               memoryGrowthWarningThreshold);
}

// MB a minute.
float MemoryManager::GetGrowth() const {
  // Needs five snapshots: the newest and the one four checks before it.
  if (history.size() <= GrowthSpan) return 0;
  const MemorySnapshot& then = history[history.size() - 1 - GrowthSpan];
  // Times are in seconds: 60 MB more after 120 seconds makes 60 / 120 * 60 = 30 MB a minute.
  return static_cast<float>(static_cast<double>(history.back().used - then.used) / (history.back().time - then.time) *
                            60);
}

float MemoryManager::GetMemoryPressure() const {
  // Without a threshold there is nothing to divide by, and the pressure counts as 0.
  if (emergencyThreshold <= 0) return 0;
  return static_cast<float>(UsedMemory()) / static_cast<float>(emergencyThreshold);
}

std::string MemoryManager::GetMemoryReport() const {
  std::string report = fmt::format(
      "=== Memory Report ===\nCurrent: {}MB\nLast Cleanup: {:.1f}s ago\nAggressive: {}{}\nEmergency Cleanups: {}/{}\n"
      "Pressure: {:.0f}%\n",
      UsedMemory(), World::Current().RealClock().now - lastCleanup, isAggressive ? "True" : "False",
      wasAggressiveModeAutoEnabled ? " (auto)" : "", emergencies, MaxEmergencies, 100 * GetMemoryPressure());
  // Growth needs two snapshots, so an earlier report leaves this part out.
  if (history.size() > 1) {
    const double minutes = (history.back().time - history.front().time) / 60;
    const std::int64_t growth = history.back().used - history.front().used;
    report += fmt::format(
        "\nHistory ({} snapshots, {:.1f} min):\n  Start: {}MB\n  Now: {}MB\n  Growth: {:+}MB\n  Rate: {:.1f}MB/min\n",
        history.size(), minutes, history.front().used, history.back().used, growth,
        minutes > 0 ? static_cast<double>(growth) / minutes : 0);
  }
  return report + "====================";
}

}  // namespace DiceGame
