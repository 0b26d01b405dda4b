/*
 * Pays coins for the pips in the currency system, on top of the face's own value and up to a cap.
 * CalculatePoints also counts pips that are merely expected, while the state text and the
 * breakdown work from those held at the moment. They share BonusFor, so rate and cap are the same
 * in all of them.
 */
#include "game/effects/effect.h"
#include "game/faces/chance_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Coins for the pips that the player holds. He keeps them.
class PipHarvestEffect final : public EffectWithSelfValue {
 public:
  PipHarvestEffect() : EffectWithSelfValue("Pip Harvest") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.landedFace) return 0;
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    // Saturates, so a huge own value can't overflow when the bonus is added.
    return Engine::SaturatingAdd(own, BonusFor(PipsDuring(allResults)));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} per pip{}", FormatCoins(bonusPerPip), MaxCoinMarker(maxBonus)));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    if (Pips() == 0) return "💰 Pip Harvest: No bonus yet (0 pips)";
    const int bonus = BonusFor(Pips());
    const std::string pips = Counted(Pips(), "pip");
    if (bonus >= maxBonus) return format("💰 Pip Harvest: MAX BONUS (+{}) from {}", Money(bonus), pips);
    // Rounded up to the smallest number of pips that reaches the cap. At 3 coins per pip and a cap
    // of 10 that is (10 + 3 - 1) / 3 = 4, as three pips bring only 9.
    const int pipsForMost = (maxBonus + bonusPerPip - 1) / bonusPerPip;
    return format("💰 Pip Harvest: +{} from {} (max at {})", Money(bonus), pips, Counted(pipsForMost, "pip"));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int bonus, float) const override {
    return format("+{} ({})", Money(bonus), Counted(Pips(), "pip"));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.landedFace) return "";
    // Taking the own value off the scored points leaves the bonus as it was really counted.
    const int bonus = result.points - EffectWithSelfValue::CalculatePoints(result, allResults);
    // The sum below is written with the pips held now, so it is shown only when these explain the
    // bonus.
    if (result.pointsAtStake > 0 || bonus != BonusFor(Pips())) return "Counts new pips, too";
    if (Pips() == 0) return "No pips";
    const std::string sum = format("{} x {} = ", Counted(Pips(), "pip"), Money(bonusPerPip));
    // The uncapped product may exceed an int when many pips are held, so it is computed in 64
    // bits.
    return sum + (IsFull(Pips()) ? format("{} (capped at {})", Money(int64_t{Pips()} * bonusPerPip), Money(maxBonus))
                                 : format("+{}", Money(BonusFor(Pips()))));
  }
  // Rated as if seven pips were held; the defaults give 7, below the cap of 10.
  int GetPowerBonus(const DiceFaceData&) const override { return std::min(bonusPerPip * 7, maxBonus); }

 private:
  static int Pips() { return CurrencySystem::Instance().GetCurrentPips(); }
  // Dividing instead of multiplying avoids an overflow, and BonusFor multiplies only where this is
  // false. At 3 per pip and a cap of 10 the limit is 10 / 3 = 3: four pips pay the full 10, three
  // pay 9.
  bool IsFull(int pips) const { return pips > maxBonus / bonusPerPip; }
  int BonusFor(int pips) const { return IsFull(pips) ? maxBonus : pips * bonusPerPip; }
  // Those that a preview expects of faces before this one are among them.
  static int PipsDuring(RollResults results) {
    // Expected pips are only added to this local sum; the player's own count doesn't change.
    int pips = Pips();
    for (const DiceRollResult& result : results)
      if (const IChanceEffect* chance = IChanceEffect::Of(result.landedFace); chance && result.faceInstance)
        pips = Engine::SaturatingAdd(pips, chance->GetAssumedPips(*result.faceInstance));
    return pips;
  }

  int bonusPerPip = Bind(&bonusPerPip, "bonusPerPip", 1, Engine::AtLeast(1));
  int maxBonus = Bind(&maxBonus, "maxBonus", 10, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<PipHarvestEffect>();

}  // namespace DiceGame
