#pragma once

#include <set>

#include "game/tricks/trick.h"

namespace DiceGame {

// Locks one face of each of the kinds that have landed most often so far. Their fellows stay free.
class LockedFacesModifier final : public Trick {
 public:
  LockedFacesModifier(TrickText text, int lockedFacesCount)
      : Trick(RuleSource::BossModifier, std::move(text)), lockedFacesCount(lockedFacesCount) {}

  bool Allows(const DiceFaceInstance& face) const override;
  std::string GetLocked() const override;

  void Created() override { DetermineLockedFaces(); }
  void Activated() override;

 private:
  void DetermineLockedFaces();

  int lockedFacesCount;
  std::set<std::string> lockedInstanceIDs;
};

}  // namespace DiceGame
