#pragma once

#include <set>

#include "game/tricks/trick.h"

namespace DiceGame {

// A face that counted in one roll doesn't count in the next.
class NoRepeatFacesModifier final : public Trick {
 public:
  explicit NoRepeatFacesModifier(TrickText text) : Trick(RuleSource::BossModifier, std::move(text)) {}

  bool Allows(const DiceFaceInstance& face) const override;
  std::string GetPenaltyText() const override;

  void Activated() override;

 private:
  std::set<std::string> lockedFaces;
};

}  // namespace DiceGame
