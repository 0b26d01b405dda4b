/*
 * Caps one amount, the number of turns, and passes the others through unchanged. The same limit is
 * named in both texts, so they follow the number that is set.
 */
#include "game/faces/amount.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Only so many dice can be turned in one roll.
class RotationTaxModifier final : public BossRoundModifier {
 public:
  RotationTaxModifier() : BossRoundModifier("Rotation Tax") {}

  std::string GetDescription() const override {
    return fmt::format("Can only rotate {} face{} this round", maxRotationsCount, maxRotationsCount == 1 ? "" : "s");
  }
  std::string GetExplanation() const override {
    return fmt::format("In each roll, you can turn only {} of your dice. The others stay as they fell.",
                       maxRotationsCount);
  }
  int Change(Amount amount, int value) const override {
    // With a limit of 2, 5 turns become 2 and 1 stays 1; it never grants more than there were.
    return amount == Amount::Turns ? std::min(value, maxRotationsCount) : value;
  }

 private:
  // Zero is a valid limit: then no die can be turned.
  int maxRotationsCount = Bind(&maxRotationsCount, "maxRotationsCount", 2, Engine::AtLeast(0));
};

template TrickPtr MakeTrick<RotationTaxModifier>();

}  // namespace DiceGame
