/*
 * Pays coins for each face of the listed kinds, searching only the die this face lies on. The
 * bases do the scoring and supply the kinds, with the face's own kind if none are named; Count is
 * where the die is searched, with the option of counting the face itself.
 */
#include "game/effects/counted_kinds_effect.h"

namespace DiceGame {

// Coins for each face of some kinds on its own die.
class CountdownOnDiceEffect final : public CountedKindsEffect {
 public:
  CountdownOnDiceEffect() : CountedKindsEffect(2) {}

  std::string GenerateDescription(const DiceFaceData* face) const override {
    return BuildDescription(format("{} per {} {}", FormatCoins(bonusPerCount),
                                   KindsOr((includeSelf ? "" : "other ") + NameOr(face, "copy")), OnThisDie));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    const int count = Count(instance);
    if (count == 0) return "No matching faces on this dice";
    return format("{} on this dice - +{}", Counted(count, "matching face"), Money(Bonus(instance)));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int bonus, float) const override {
    const int count = Count(*result.faceInstance);
    return format("+{} from {} on this dice", Money(bonus), Counted(count, "matching face"));
  }

 private:
  int Count(const DiceFaceInstance& own) const override {
    const auto isCounted = IsCounted(own);
    // The test yields 0 or 1, so this face joins only if its kind is wanted: two others and itself
    // make 3, worth 6 coins at the default 2.
    return CountOnSameDice(own, isCounted) + (includeSelf && isCounted(own.FaceData()));
  }

  bool includeSelf = Bind(&includeSelf, "includeSelf", false);
};

template EffectPtr MakeEffect<CountdownOnDiceEffect>();

}  // namespace DiceGame
