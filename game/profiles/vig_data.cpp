#include "game/profiles/vig_data.h"

#include <fmt/format.h>

#include "engine/base/numbers.h"
#include "engine/storage/content_file.h"
#include "game/profiles/vig_manager.h"

namespace DiceGame {

namespace {

int Percent(float factor) { return Engine::Round(100 * factor); }

}  // namespace

bool VigData::IsUnlocked(const DiceProfile& profile) const {
  if (vigLevel == 0 || unlockAllForTesting) return true;
  return VigManager::Instance().HasBeatenVigLevel(vigLevel - 1, profile);
}

std::string VigData::GetDescription() const {
  if (!description.empty()) return description;
  std::string rules;
  const auto add = [&rules](const std::string& rule) { rules += (rules.empty() ? "" : "\n") + rule; };
  if (shopCostMultiplier != 1)
    add(fmt::format("All shop items cost {}% of normal price.", Percent(shopCostMultiplier)));
  if (debtScalingMultiplier != 1)
    add(fmt::format("All debt amounts are {}% higher.", Percent(debtScalingMultiplier - 1)));
  if (startingRoundsAdjustment != 0)
    add(fmt::format("Start with {} fewer round(s) per debt.", std::abs(startingRoundsAdjustment)));
  return rules.empty() ? "Normal difficulty. No special modifiers." : rules;
}

const VigPool& VigPool::Instance() {
  static const VigPool pool = [] {
    VigPool loaded;
    Engine::ReadContent("vigs.json", loaded);
    // The game must be playable all the same.
    if (loaded.levels.empty()) loaded.levels.emplace_back();
    return loaded;
  }();
  return pool;
}

}  // namespace DiceGame
