#include "game/flow/memory_manager.h"

#include "engine/base/log.h"
#include "engine/base/memory.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr size_t MaxHistory = 20;
// This many cleanups in need don't come from a small computer.
constexpr int MaxEmergencies = 3;
// Seconds until the rush of a new scene, or of a window that comes back, is over.
constexpr float SceneDelay = 0.5f;
constexpr float FocusDelay = 1;

}  // namespace

void MemoryManager::EnsureExists() {
  if (!Find()) World::Current().Create("MemoryManager").Add<MemoryManager>();
}

void MemoryManager::SetThresholds(std::int64_t systemMemory) {
  autoAggressiveThreshold = std::max<std::int64_t>(512, systemMemory / 2);
  emergencyThreshold = std::max<std::int64_t>(768, systemMemory * 67 / 100);
}

void MemoryManager::Created() {
  GetObject().Survive();
  SetThresholds(SystemMemory());
  World::Current().OnSceneLoaded.Subscribe(this, [this](const std::string& scene) {
    CallLater(this, SceneDelay, [this, scene] { Clean("Scene: " + scene); });
  });
  World::Current().OnFocusChanged.Subscribe(this, [this](bool hasFocus) {
    if (hasFocus) CallLater(this, FocusDelay, [this] { Clean("Focus Gained"); });
  });
  cleaning = StartRoutine(this, CleanPeriodically());
  StartRoutine(this, Watch());
}

Routine MemoryManager::CleanPeriodically() {
  while (true) {
    co_await Seconds(isAggressive ? aggressiveCleanupInterval : cleanupIntervalSeconds);
    Clean("Periodic");
  }
}

Routine MemoryManager::Watch() {
  while (true) {
    co_await Seconds(memoryCheckInterval);
    Check();
  }
}

void MemoryManager::Check() {
  const std::int64_t used = UsedMemory();
  history.push_back({used, World::Current().RealClock().now});
  if (history.size() > MaxHistory) history.pop_front();
  if (used > autoAggressiveThreshold) SetAggressiveMode(true);
  if (used <= emergencyThreshold) return;
  Log::Warning("[MemoryManager] EMERGENCY: Memory ({}MB) exceeds threshold ({}MB)!", used, emergencyThreshold);
  if (++emergencies >= MaxEmergencies)
    Log::Error("[MemoryManager] CRITICAL: {} emergency cleanups! Memory leak likely.", emergencies);
  Clean("Emergency");
}

void MemoryManager::SetAggressiveMode(bool enabled) {
  if (std::exchange(isAggressive, enabled) == enabled) return;
  Log::Info("[MemoryManager] Aggressive mode {}", enabled ? "enabled" : "disabled");
  // Its new interval begins now.
  cleaning.Stop();
  cleaning = StartRoutine(this, CleanPeriodically());
}

void MemoryManager::Clean(const std::string& context) {
  const std::int64_t before = UsedMemory();
  Look::ForgetUnusedSides();
  ReturnFreedMemory();
  lastCleanup = World::Current().RealClock().now;
  const std::int64_t after = UsedMemory();
  if (context == "Emergency" && after < before) --emergencies;
  Log::Info("[MemoryManager] Cleanup complete ({}, freed {}MB) | {}MB", context, before - after, after);
}

std::string MemoryManager::GetMemoryReport() const {
  const std::int64_t used = UsedMemory();
  std::string report = fmt::format("Current: {}MB of {}MB\nLast Cleanup: {:.1f}s ago\nAggressive: {}\nPressure: {}%\n",
                                   used, SystemMemory(), World::Current().RealClock().now - lastCleanup, isAggressive,
                                   used * 100 / emergencyThreshold);
  if (history.size() > 1)
    report += fmt::format("Growth: {:+}MB in {:.1f} min\n", history.back().used - history.front().used,
                          (history.back().time - history.front().time) / 60);
  return report;
}

}  // namespace DiceGame
