/*
 * Lets a test bend the rules of a run by filling in fields; a new rule changes, hides and forbids
 * nothing.
 */
#pragma once

#include <functional>
#include <map>

#include "game/run/run_rule.h"

namespace DiceGame {

// A rule that does what the test tells it.
struct TestRule final : RunRule {
  explicit TestRule(RuleSource source = RuleSource::BossModifier) : RunRule(source) {}

  std::map<Amount, std::function<int(int)>> changes;
  std::function<bool(const DiceFaceInstance&)> allows;
  bool hides = false;
  // No side has the number -1, so no side is locked at first.
  int lockedSide = -1;
  std::string reason;

  int Change(Amount amount, int value) const override {
    // Searching with find keeps an amount without an entry unchanged; there is no empty function
    // to call by mistake.
    auto change = changes.find(amount);
    return change == changes.end() ? value : change->second(value);
  }
  // Calling an empty std::function would throw, so that case is settled first.
  bool Allows(const DiceFaceInstance& face) const override { return !allows || allows(face); }
  bool Hides(const DiceFaceInstance&) const override { return hides; }
  bool AllowsPlacing(const DiceInstanceData&, int side) const override { return side != lockedSide; }
  std::string GetReason() const override { return reason; }
};

}  // namespace DiceGame
