#pragma once

#include "game/effects/coins_per_count_effect.h"
#include "game/effects/placed_faces.h"
#include "game/effects/target_faces.h"

namespace DiceGame {

// Base of rules that pay for faces of some kinds that lie on the dice; without any named, of their own kind.
class CountedKindsEffect : public CoinsPerCountEffect {
 public:
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerCount; }

 protected:
  explicit CountedKindsEffect(int bonusPerCount)
      : CoinsPerCountEffect("Countdown"),
        bonusPerCount(Bind(&this->bonusPerCount, "bonusPerCount", bonusPerCount, Engine::AtLeast(0))) {}

  auto IsCounted(const DiceFaceInstance& own) const {
    FaceList kinds = Kinds();
    if (kinds.empty()) kinds.push_back(&own.FaceData());
    return [kinds](const DiceFaceData& face) { return Contains(kinds, face); };
  }
  std::string KindsOr(const std::string& own) const { return Kinds().empty() ? own : AnyOf(Kinds()); }
  int CoinsEach() const override { return bonusPerCount; }

  int bonusPerCount;

 private:
  FaceList Kinds() const { return Together(targetFaces, moreTargetFaces); }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
  FaceList moreTargetFaces = Bind(&moreTargetFaces, "targetFaceID");
};

}  // namespace DiceGame
