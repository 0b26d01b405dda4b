#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

enum class Amount;
class DiceFaceInstance;
class DiceInstanceData;

// Who speaks first: what comes first is the ground for those behind it.
enum class RuleSource { PlacedFaces, Difficulty, Profile, Curse, BossModifier, Boon };

// Something that bends the run. It is in force while the component is active, and only answers when it is asked: it
// overwrites nothing, so nothing has to be restored. A rule that comes and goes stands on an object of its own below
// the run, which is destroyed when the rule ends.
struct RunRule : Engine::Component {
  explicit RunRule(RuleSource source);
  RunRule(const RunRule& other) : RunRule(other.source) {}

  virtual int Change(Amount, int value) const { return value; }
  // Whether the face may be used now.
  virtual bool Allows(const DiceFaceInstance&) const { return true; }
  // Locked from the start, not merely used up: shown dimmed.
  virtual bool Hides(const DiceFaceInstance& face) const { return !Allows(face); }
  virtual bool AllowsPlacing(const DiceInstanceData&, int /*side*/) const { return true; }
  // In the words that the player reads of it, for where it refuses him something.
  virtual std::string GetReason() const { return "The rules don't allow that now"; }

  const RuleSource source;
};

// Whoever needs a figure or a permission asks here, each time anew. Every rule in force answers, in the order of its
// source and then of its coming.
int Ruled(Amount amount, int value);
// As it stands before this source has its say.
int RuledBefore(RuleSource source, Amount amount, int value);
// The reason of the rule that has the last say.
std::string WhyRuled(Amount amount, int value);
bool MayUse(const DiceFaceInstance& face);
bool IsFaceHidden(const DiceFaceInstance& face);
bool MayPlace(const DiceInstanceData& die, int side);
// Whether the side counts in a roll; an empty one is locked with its die.
bool MayCount(const DiceInstanceData& die, int side);
// For whoever tells the player what bends his run.
std::vector<const RunRule*> GetRulesInForce();

}  // namespace DiceGame
