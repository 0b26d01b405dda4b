#pragma once

#include <fmt/format.h>

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/world.h"
#include "engine/storage/record.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// What the player is told of a rule that bends his run for a while.
struct TrickText {
  std::string name{};
  std::string description{};
  Engine::Color color{};
};

// Runs while the player thinks about a roll.
struct TrickClock {
  // Until it costs him the next pip.
  float secondsLeft = 0;
  // How often his time was up, and whether there still was a pip to lose the last time.
  int expiries = 0;
  bool hasTakenPip = false;
};

class Trick;
using TrickPtr = std::unique_ptr<Trick>;
// How content's word becomes a trick; game/tricks/make_trick.h has the body, for the classes themselves.
template <class T>
TrickPtr MakeTrick();

// A rule that comes and goes: a boss modifier, a curse, a favour. Its fields are what content says of it. The one that
// was read from there stands on no object, so it is never in force: it tells its texts, and others are made after it.
//
// To add one: a class in a file of its own in modifiers/, curses/ or back_room/ (rotation_tax_modifier.cpp shows how),
// one line in all_tricks.cpp, and an entry in content/.
class Trick : public RunRule, public Engine::Record {
 public:
  // Content's word for it.
  const std::string& TypeName() const { return typeName; }
  // Before it begins, as it would be now; from then on, as it was then.
  virtual TrickText Text() const;
  std::string GetReason() const override { return Text().description; }
  // What the player does about it and what it costs him, before it begins. Every boss modifier has one; others may leave
  // it empty where the description says it all.
  virtual std::string GetExplanation() const { return ""; }
  // What it does at this very moment; empty where the description says it all.
  virtual std::string GetPenaltyText() const;
  // The faces or the die that it takes from the player for as long as it lasts, in his words.
  virtual std::string GetLocked() const { return ""; }
  // Nothing while none runs.
  virtual std::optional<TrickClock> GetClock() const { return {}; }
  // Pips that it costs to think about one roll for so long. Where it costs any, no two players pay the same.
  virtual int GetPriceOfThinking(float /*seconds*/) const { return 0; }

  // One of its kind, on an object of its own; not in force before somebody enables it.
  Trick& Prepare(const Engine::Component& owner) const;
  void End() { GetObject().Destroy(); }

  // Nothing for an unknown type.
  static TrickPtr Make(const std::string& type);

 protected:
  Trick(RuleSource source, TrickText text) : RunRule(source), text(std::move(text)) {}
  virtual std::string GetDescription() const { return text.description; }

  TrickText text;

 private:
  template <class T>
  friend TrickPtr MakeTrick();

  std::string typeName;
  Trick& (*addCopy)(Engine::Object& object, const Trick& original) = nullptr;
};

std::vector<const Trick*> GetTricksInForce();

}  // namespace DiceGame
