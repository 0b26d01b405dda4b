#pragma once

#include "game/faces/dice_face_instance.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// The kind of the face that counted last doesn't count in the next roll, on any die.
class FaceMemoryModifier final : public Trick {
 public:
  explicit FaceMemoryModifier(TrickText text) : Trick(RuleSource::BossModifier, std::move(text)) {}

  bool Allows(const DiceFaceInstance& face) const override;
  std::string GetPenaltyText() const override;

  void Activated() override;

 private:
  // Nothing before the first roll, and after one in which no face counted.
  const DiceFaceData* lastUsedFace = nullptr;
};

}  // namespace DiceGame
