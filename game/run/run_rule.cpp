#include "game/run/run_rule.h"

#include <ranges>

#include "game/faces/dice_instance_data.h"

namespace DiceGame {

namespace {

// All rules there are, in the order in which they answer.
std::vector<Engine::Ref<const RunRule>> rules;

auto RulesInForce() {
  return rules | std::views::filter([](const auto& rule) { return rule && rule->IsActive(); });
}

}  // namespace

RunRule::RunRule(RuleSource source) : source(source) {
  std::erase_if(rules, [](const auto& rule) { return !rule; });
  rules.insert(std::ranges::upper_bound(rules, source, {}, [](const auto& rule) { return rule->source; }), this);
}

int Ruled(Amount amount, int value) {
  for (const auto& rule : RulesInForce()) value = rule->Change(amount, value);
  return std::max(0, value);
}

int RuledBefore(RuleSource source, Amount amount, int value) {
  for (const auto& rule : RulesInForce())
    if (rule->source < source) value = rule->Change(amount, value);
  return std::max(0, value);
}

std::string WhyRuled(Amount amount, int value) {
  std::string reason;
  for (const auto& rule : RulesInForce()) {
    const int changed = rule->Change(amount, value);
    if (std::exchange(value, changed) != changed) reason = rule->GetReason();
  }
  return reason;
}

bool MayUse(const DiceFaceInstance& face) {
  return std::ranges::all_of(RulesInForce(), [&](const auto& rule) { return rule->Allows(face); });
}

bool IsFaceHidden(const DiceFaceInstance& face) {
  return std::ranges::any_of(RulesInForce(), [&](const auto& rule) { return rule->Hides(face); });
}

bool MayPlace(const DiceInstanceData& die, int side) {
  return std::ranges::all_of(RulesInForce(), [&](const auto& rule) { return rule->AllowsPlacing(die, side); });
}

bool MayCount(const DiceInstanceData& die, int side) {
  const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(side);
  return face ? MayUse(*face) : MayPlace(die, side);
}

std::vector<const RunRule*> GetRulesInForce() {
  std::vector<const RunRule*> inForce;
  for (const auto& rule : RulesInForce()) inForce.push_back(rule.Get());
  return inForce;
}

}  // namespace DiceGame
