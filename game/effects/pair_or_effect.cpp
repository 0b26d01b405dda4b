/*
 * Pays coins for listed partners that are selected too, in one of two ways: a single time or for
 * each partner. The flag bonusPerMatch decides this in CountPaid, and the wording of the
 * description and the breakdown follows it.
 */
#include "game/effects/coins_for_others.h"

namespace DiceGame {

// Coins when any of the listed partners is selected too, once or for each of them.
class PairOrEffect final : public CoinsForOthersEffect {
 public:
  PairOrEffect() : CoinsForOthersEffect("Pair") {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    if (pairFaces.empty()) return BuildDescription("No pair faces configured");
    const std::string coins = FormatCoins(bonusCoins), partners = AnyOf(pairFaces);
    return BuildDescription(format("{} {} {}", coins, bonusPerMatch ? "per" : "with", partners));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    std::string text = CoinsForOthersEffect::GetBreakdownText(result, allResults);
    // The base's text stays when partners are paid one by one, when it is empty, or when no
    // partner was found.
    if (bonusPerMatch || text.empty() || CountPaid(result, allResults) == 0) return text;
    // Takes the face's own value off the points to leave the bonus: 5 points with a coin value of
    // 2 show +3.
    return format("+{} (pair active)", Money(result.points - GetEffectiveCoinValue(result)));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(bonusCoins * 0.4f); }
  std::string FindFault() const override { return pairFaces.empty() ? "[PairOrEffect] No pair faces configured!" : ""; }

 private:
  int CountPaid(const DiceRollResult& own, RollResults allResults) const override {
    int partners = CountOthers(own, allResults, [&](const DiceFaceData& other) { return Contains(pairFaces, other); });
    // Two partners count as 2 with the flag and as 1 without it; none stays 0 either way.
    return bonusPerMatch ? partners : std::min(partners, 1);
  }
  int CoinsEach() const override { return bonusCoins; }

  FaceList pairFaces = Bind(&pairFaces, "pairFaces");
  int bonusCoins = Bind(&bonusCoins, "bonusCoins", 3, Engine::AtLeast(1));
  bool bonusPerMatch = Bind(&bonusPerMatch, "bonusPerMatch", false);
};

template EffectPtr MakeEffect<PairOrEffect>();

}  // namespace DiceGame
