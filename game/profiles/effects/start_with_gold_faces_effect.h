#pragma once

#include "game/profiles/die_effect.h"

namespace DiceGame {

// Some of the faces that a run begins with are gold. Where too few can be, new ones come that are.
class StartWithGoldFacesEffect final : public DieEffect {
 public:
  int numberOfGoldFaces = Bind(&numberOfGoldFaces, "numberOfGoldFaces", 1, Engine::Between(1, 6));
  // Of new ones.
  FaceRarity goldFaceRarity = Bind(&goldFaceRarity, "goldFaceRarity");
  // Those that are worth the most, not just any.
  bool prioritizeHighValueFaces = Bind(&prioritizeHighValueFaces, "prioritizeHighValueFaces");

  StartWithGoldFacesEffect() : DieEffect("Start With Gold Faces") {}

  std::string GenerateDescription() const override;
  void GildFaces() const override;

 private:
  void AddGoldFaces(int count) const;
};

}  // namespace DiceGame
