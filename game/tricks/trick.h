#pragma once

#include <string>
#include <vector>

#include "engine/objects/world.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// What the player is told of a rule that bends his run for a while.
struct TrickText {
  std::string name;
  std::string description;
  // Such as "Until this debt is paid".
  std::string end;
  Engine::Color color;
};

// A rule that comes and goes: a boss modifier, a curse, a boon. It stands on an object of its own, which is destroyed
// when the rule ends.
class Trick : public RunRule {
 public:
  Trick(RuleSource source, TrickText text) : RunRule(source), text(std::move(text)) {}

  const TrickText& Text() const { return text; }
  // What it does at this very moment; empty where the description says it all.
  virtual std::string GetPenaltyText() const;
  // The faces or the die that it takes from the player for as long as it lasts, in his words.
  virtual std::string GetLocked() const { return ""; }

  void End() { GetObject().Destroy(); }

 private:
  TrickText text;
};

std::vector<const Trick*> GetTricksInForce();

// Prepared, but not in force before somebody enables it.
template <class T, class... Args>
T& PrepareTrick(const Engine::Component& owner, Args&&... args) {
  T* trick = nullptr;
  Engine::World::Current().Create("Trick", &owner.GetObject(), [&](Engine::Object& object) {
    trick = &object.Add<T>(std::forward<Args>(args)...);
    trick->SetEnabled(false);
  });
  return *trick;
}

}  // namespace DiceGame
