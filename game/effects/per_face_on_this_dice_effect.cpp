/*
 * Pays coins by the number of faces on the die that carries this one. Count and CoinsEach feed the
 * base, and the texts use the same count, so they name the number of faces that is paid for.
 */
#include "game/effects/coins_per_count_effect.h"
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Coins for each face on its die.
class PerFaceOnThisDiceEffect final : public CoinsPerCountEffect {
 public:
  PerFaceOnThisDiceEffect() : CoinsPerCountEffect("Dice Fullness") {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} per face {}", FormatCoins(bonusPerFace), OnThisDie));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    const int count = Count(instance);
    return count > 0 ? format("{} on this dice - +{}", Counted(count, "face"), Money(Bonus(instance)))
                     : "No faces on this dice";
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int bonus, float) const override {
    return format("Per face: +{} from {}", Money(bonus), Counted(Count(*result.faceInstance), "face"));
  }
  // Rates the effect as if three other faces were counted: at 2 coins each that is 8 with the face
  // itself and 6 without.
  int GetPowerBonus(const DiceFaceData&) const override { return (includeSelf ? 4 : 3) * bonusPerFace; }

 private:
  int Count(const DiceFaceInstance& own) const override {
    // The flag adds 1 or 0 to the helper's count, whose test accepts each face; a count of 3
    // becomes 4 by default.
    return includeSelf + CountOnSameDice(own, [](const DiceFaceData&) { return true; });
  }
  int CoinsEach() const override { return bonusPerFace; }

  int bonusPerFace = Bind(&bonusPerFace, "bonusPerFace", 1, Engine::AtLeast(0));
  bool includeSelf = Bind(&includeSelf, "includeSelf", true);
};

template EffectPtr MakeEffect<PerFaceOnThisDiceEffect>();

}  // namespace DiceGame
