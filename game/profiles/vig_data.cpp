/*
 * Turns the difficulty levels loaded from vigs.json into texts and answers which of them are open.
 * VigPool loads the list once, and VigData asks VigManager for the wins that unlock a level.
 */
#include "game/profiles/vig_data.h"

#include "engine/base/numbers.h"
#include "game/profiles/vig_manager.h"

namespace DiceGame {

namespace {

int Percent(float factor) { return Engine::Round(100 * factor); }

// Levels may also make something easier.
std::string_view MoreOrLess(bool isMore, std::string_view more, std::string_view less) { return isMore ? more : less; }

}  // namespace

// Level 3 is open once level 2 is beaten with these dice. Level 0 has nothing below it and is
// answered without asking the manager.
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
  // The sign picks the word and the figure is shown without it: 0.8 gives -20 and so "20% lower".
  if (debtScalingMultiplier != 1)
    add(fmt::format("All debt amounts are {}% {}.", std::abs(Percent(debtScalingMultiplier - 1)),
                    MoreOrLess(debtScalingMultiplier > 1, "higher", "lower")));
  if (startingRoundsAdjustment != 0)
    add(fmt::format("Start with {} {} round(s) per debt.", std::abs(startingRoundsAdjustment),
                    MoreOrLess(startingRoundsAdjustment > 0, "more", "fewer")));
  return rules.empty() ? "Normal difficulty. No special modifiers." : rules;
}

const VigPool& VigPool::Instance() {
  static const VigPool pool = [] {
    auto loaded = Engine::LoadContent<VigPool>("vigs.json");
    // The game must be playable all the same.
    if (loaded.levels.empty()) loaded.levels.emplace_back();
    return loaded;
  }();
  return pool;
}

Engine::ContentFaults VigPool::Validate() const {
  Engine::ContentFaults faults = Engine::CheckIdentifiers(levels, &VigData::vigID, "vigID");
  for (size_t index = 0; index < levels.size(); ++index)
    if (levels[index].vigLevel != static_cast<int>(index))
      faults.push_back(fmt::format("{}: vigLevel: must be {}, since each opens the next",
                                   Engine::EntryName(levels[index].vigID, index), index));
  return faults;
}

}  // namespace DiceGame
