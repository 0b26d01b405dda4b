/*
 * Pays coins in proportion to the number of dice in play. Count and CoinsEach feed the shared
 * base, which does the scoring, and the texts here reuse Count and Bonus so that they show the
 * same numbers.
 */
#include "game/effects/coins_per_count_effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Coins for every die in play.
class BonusPerDiceEffect final : public CoinsPerCountEffect {
 public:
  BonusPerDiceEffect() : CoinsPerCountEffect("Dice Bonus") {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerDice) + " per dice");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return format(" {} dice - +{}", Count(instance), Money(Bonus(instance)));
  }
  // The result must carry a face instance, since it is dereferenced here.
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    return format("Dice bonus: from {} dice", Count(*result.faceInstance));
  }
  // A flat estimate that ignores how many dice there are: 2 coins each count as 6.
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerDice * 3; }

 private:
  // Asked anew at each call, so a die gained or lost changes the bonus at once. The face passed in
  // plays no part.
  int Count(const DiceFaceInstance&) const override {
    return static_cast<int>(FaceApplicationSystem::Instance().GetAllDice().size());
  }
  int CoinsEach() const override { return bonusPerDice; }

  int bonusPerDice = Bind(&bonusPerDice, "bonusPerDice", 2, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<BonusPerDiceEffect>();

}  // namespace DiceGame
