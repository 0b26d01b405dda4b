/*
 * Pays coins for each slot of the die that holds no face. The count and the price per slot are
 * supplied to the base class, and the texts use the same count. It is taken anew from the die at
 * each call, so it follows changes of the die's faces.
 */
#include "game/effects/coins_per_count_effect.h"

namespace DiceGame {

// Coins for each empty side of its die.
class EmptySlotBonusEffect final : public CoinsPerCountEffect {
 public:
  EmptySlotBonusEffect() : CoinsPerCountEffect("Empty Slots") {}

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} per empty slot {}", FormatCoins(coinsPerEmptySlot), OnThisDie));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int empty = Count(instance);
    return empty == 0 ? "Full (no bonus)" : format("{} empty - +{}", empty, Money(Bonus(instance)));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int bonus, float) const override {
    // The result must have a face instance here, as the count is read from its die.
    return format("{} empty: +{}", Count(*result.faceInstance), Money(bonus));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * coinsPerEmptySlot; }

 private:
  int Count(const DiceFaceInstance& own) const override {
    // Without a die, all slots are taken as filled, so the count is 0.
    const int placed = own.ParentDice() ? DICE_SIDE_COUNT - own.ParentDice()->CountEmptySides() : totalSlots;
    // With totalSlots at 4 and 3 faces placed, 1 slot is empty and brings 5 coins by default,
    // however many more sides the die has.
    return totalSlots - placed;
  }
  int CoinsEach() const override { return coinsPerEmptySlot; }

  int coinsPerEmptySlot = Bind(&coinsPerEmptySlot, "coinsPerEmptySlot", 5, Engine::AtLeast(0));
  // How many sides count; the faces fill them first.
  int totalSlots = Bind(&totalSlots, "totalSlots", DICE_SIDE_COUNT, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<EmptySlotBonusEffect>();

}  // namespace DiceGame
