/*
 * Turns the engine's memory figures into two texts. ReadMemory keeps a short history between
 * calls, so its trend and average depend on how often it is called. ReportMemory keeps nothing and
 * walks the world's meshes to count their materials.
 */
#include "game/devtools/memory_diagnostics.h"

#include <deque>
#include <map>
#include <numeric>

#include "engine/base/memory.h"
#include "engine/drawing/graphics_memory.h"
#include "engine/drawing/mesh_renderer.h"
#include "game/dice/material_pool.h"
#include "game/flow/memory_manager.h"

namespace DiceGame {

namespace {

constexpr size_t MaxReadings = 60;
// MB.
constexpr std::int64_t WarningThreshold = 800, CriticalThreshold = 1200;

// Both thresholds still belong to the milder state: 800 is NORMAL, 801 to 1200 is WARNING, 1201 is
// CRITICAL.
std::string_view StatusOf(std::int64_t used) {
  if (used > CriticalThreshold) return "<color=red>CRITICAL</color>";
  return used > WarningThreshold ? "<color=yellow>WARNING</color>" : "NORMAL";
}

// Those that things show, and those that wait for the next thing. One that a single thing shows is its own.
std::string CountMaterials() {
  // Keyed by address, so a material that several meshes share is one entry with a higher count.
  std::map<const Engine::Material*, int> shown;
  for (const auto* thing : Engine::World::Current().FindAll<Engine::MeshRenderer>(true))
    for (const Engine::MaterialRef& material : thing->materials) ++shown[material.get()];
  const auto own = std::ranges::count_if(shown, [](const auto& material) { return material.second == 1; });
  return fmt::format("Total Materials in Memory: {}\nInstance Materials: {} (should be kept minimal)\n",
                     shown.size() + MaterialPool::GetPoolSize(), own);
}

}  // namespace

std::string ReadMemory() {
  static std::deque<std::int64_t> readings;
  const std::int64_t used = Engine::UsedMemory();
  // The first call has nothing to compare with and reports a change of 0.
  const std::int64_t before = readings.empty() ? used : readings.back();
  readings.push_back(used);
  if (readings.size() > MaxReadings) readings.pop_front();

  // The new reading is in already, so there is at least one; minmax and the division for the
  // average rely on that.
  const auto [least, most] = std::ranges::minmax(readings);
  const std::int64_t sum = std::accumulate(readings.begin(), readings.end(), std::int64_t{0});
  const auto& manager = MemoryManager::Instance();
  // The trend's seconds are the number of readings, which holds as long as somebody asks once a
  // second.
  return fmt::format(
      "<b>=== Memory Diagnostics ===</b>\n<b>Current Memory:</b> {}MB ({:+}MB)\n<b>Status:</b> {}\n"
      "<b>Trend (last {}s):</b> {:+}MB\n<b>Min/Avg/Max:</b> {}/{}/{}MB\n\nPressure: {:.1f}%\nCritical: {}",
      used, used - before, StatusOf(used), readings.size(), used - readings.front(), least,
      sum / static_cast<std::int64_t>(readings.size()), most, 100 * manager.GetMemoryPressure(),
      manager.IsMemoryCritical() ? "True" : "False");
}

std::string ReportMemory() {
  // Zero or less means that the figure isn't known, and is shown so.
  const std::int64_t graphics = Engine::GraphicsMemory();
  return fmt::format(
      "===== MEMORY REPORT =====\nCurrent Memory: {}MB\nSystem Memory: {}MB\nGraphics Memory: {}\n{}\n{}"
      "================================",
      Engine::UsedMemory(), Engine::SystemMemory(), graphics > 0 ? fmt::format("{}MB", graphics) : "unknown",
      MemoryManager::Instance().GetMemoryReport(), CountMaterials());
}

}  // namespace DiceGame
