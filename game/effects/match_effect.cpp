/*
 * Counts the other selected faces of the same kind and offers bonusPerMatch coins for each. The
 * count comes from CountPaid, which the notification asks as well, so the number of matches it
 * names is the one handed to the base.
 */
#include "game/effects/coins_for_others.h"

namespace DiceGame {

// Coins for each other selected face of the same kind.
class MatchEffect final : public CoinsForOthersEffect {
 public:
  MatchEffect() : CoinsForOthersEffect("Match") {}

  CountedRule GetCountedRule() const override { return CountedRule::Match; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    return BuildDescription(FormatCoins(bonusPerMatch) + " " + PerOtherFaceSelected(NameOr(face, "matching face")));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int bonus,
                                     float) const override {
    int matches = CountPaid(result, allResults);
    // The bonus is passed in ready-made; only the number of matches is counted again here. Without
    // any match the bracket is dropped.
    return matches > 0 ? format("+{} ({})", Money(bonus), Matches(matches)) : format("+{}", Money(bonus));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerMatch; }

 private:
  int CountPaid(const DiceRollResult& own, RollResults allResults) const override {
    return CountOthersOfKind(own, allResults);
  }
  int CoinsEach() const override { return bonusPerMatch; }

  int bonusPerMatch = Bind(&bonusPerMatch, "bonusPerMatch", 1);
};

template EffectPtr MakeEffect<MatchEffect>();

}  // namespace DiceGame
