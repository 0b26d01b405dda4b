#pragma once

#include "game/profiles/die_effect.h"

namespace DiceGame {

// More faces on the dice that a run begins with.
class StartWithExtraFaceEffect final : public DieEffect {
 public:
  int extraFaces = Bind(&extraFaces, "extraFaces", 1, Engine::Between(1, 6));
  FaceRarity extraFaceRarity = Bind(&extraFaceRarity, "extraFaceRarity");

  StartWithExtraFaceEffect() : DieEffect("Start With Extra Face") {}

  std::string GenerateDescription() const override;
  void AddFaces() const override;
};

}  // namespace DiceGame
