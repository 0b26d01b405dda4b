/*
 * Pays coins for each face on the dice whose kind is on a list. The bases hold the list and
 * multiply the count by the coins per face; this class settles that all dice are searched and
 * words the result.
 */
#include "game/effects/counted_kinds_effect.h"

namespace DiceGame {

// Coins for each other face of some kinds on all dice.
class CountdownEffect final : public CountedKindsEffect {
 public:
  CountdownEffect() : CountedKindsEffect(4) {}

  std::string GenerateDescription(const DiceFaceData* face) const override {
    return BuildDescription(format("{} per {} {}", FormatCoins(bonusPerCount),
                                   KindsOr("other " + NameOr(face, "follower")), AcrossAllDice));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = Count(instance);
    if (count == 0) return "No matching faces found";
    return format("{} - +{}", Counted(count, "matching face"), Money(Bonus(instance)));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int bonus, float) const override {
    return format("+{} from {}", Money(bonus), Counted(Count(*result.faceInstance), "matching face"));
  }

 private:
  // Without configured kinds, IsCounted looks for the kind of this face: 3 found at the default 4
  // coins add 12.
  int Count(const DiceFaceInstance& own) const override { return CountPlaced(own, IsCounted(own)); }
};

template EffectPtr MakeEffect<CountdownEffect>();

}  // namespace DiceGame
