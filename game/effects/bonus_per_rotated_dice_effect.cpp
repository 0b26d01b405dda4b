/*
 * Pays coins in proportion to the dice that were turned. The base scores with Count and CoinsEach,
 * and the state line works out its own forecast, because it also has to cover turns that are
 * chosen but not yet carried out.
 */
#include "game/effects/coins_per_count_effect.h"
#include "game/effects/natural_landing.h"

namespace DiceGame {

// Coins for every die that was turned this turn, or will be when the roll is handed in.
class BonusPerRotatedDiceEffect final : public CoinsPerCountEffect {
 public:
  BonusPerRotatedDiceEffect() : CoinsPerCountEffect("Rotation Bonus") {}

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerRotatedDice) + " per rotated dice");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = CountRotationsWith(instance);
    if (count == 0) return " No rotations";
    // The forecast equals the tracker's count once no turn is pending. With a forecast of 2 and
    // one die turned so far, the line says that 2 dice will rotate, for 6 coins at the default 3
    // each.
    const bool isDone = RotationTracker::Instance().GetRotatedDiceCount() == count;
    return format(" {} dice {} - +{}", count, isDone ? "rotated" : "will rotate", Money(count * bonusPerRotatedDice));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerRotatedDice * 2; }

 private:
  // The total comes from the tracker, whichever face asks.
  int Count(const DiceFaceInstance&) const override { return RotationTracker::Instance().GetTotalRotationCount(); }
  int CoinsEach() const override { return bonusPerRotatedDice; }

  int bonusPerRotatedDice = Bind(&bonusPerRotatedDice, "bonusPerRotatedDice", 3, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<BonusPerRotatedDiceEffect>();

}  // namespace DiceGame
