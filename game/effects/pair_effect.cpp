/*
 * Counts the other selected faces that are either listed as partners or of the same kind, and
 * offers coins for each of them. An empty partner list switches the whole effect off, and the
 * description then says so. The notification takes its number of pairs from the same count.
 */
#include "game/effects/coins_for_others.h"

namespace DiceGame {

// Coins for each other selected face that is a listed partner or of the same kind.
class PairEffect final : public CoinsForOthersEffect {
 public:
  PairEffect() : CoinsForOthersEffect("Pair") {}

  CountedRule GetCountedRule() const override { return CountedRule::Pair; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    if (pairFaces.empty()) return BuildDescription("No pair faces configured");
    std::vector<std::string> partners;
    for (const DiceFaceData* partner : pairFaces) partners.push_back(LinkedFaceName(partner));
    return BuildDescription(format("{} with {} or another {}", FormatCoins(bonusPerPair), fmt::join(partners, ", "),
                                   NameOr(face, "this face")));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int bonus,
                                     float) const override {
    int pairs = CountPaid(result, allResults);
    return pairs > 0 ? format("+{} ({})", Money(bonus), Pairs(pairs)) : format("+{}", Money(bonus));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerPair; }

 private:
  int CountPaid(const DiceRollResult& own, RollResults allResults) const override {
    // Without this line faces of the same kind would still count when no partner is listed.
    if (pairFaces.empty()) return 0;
    return CountOthers(own, allResults, [&](const DiceFaceData& other) {
      // A face that meets both conditions counts once. One listed partner and one face of the same
      // kind make two pairs.
      return other.IsSameKind(*own.landedFace) || Contains(pairFaces, other);
    });
  }
  int CoinsEach() const override { return bonusPerPair; }
  std::string Label(int count) const override { return Pairs(count); }

  FaceList pairFaces = Bind(&pairFaces, "pairFaces");
  int bonusPerPair = Bind(&bonusPerPair, "bonusPerPair", 1);
};

template EffectPtr MakeEffect<PairEffect>();

}  // namespace DiceGame
