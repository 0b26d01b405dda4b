/*
 * Turns the chance of common faces into 0 and hands other amounts back as they came.
 */
#include "game/effects/etched_effect.h"
#include "game/faces/amount.h"

namespace DiceGame {

// Keeps common faces out of the shop.
class ExcludeCommonsEffect final : public EtchedEffect {
 public:
  ExcludeCommonsEffect() : EtchedEffect("Exclusive") {}

  int Change(Amount amount, int value, const DiceFaceInstance&, std::span<const FaceInstancePtr>) const override {
    // The result is 0 whatever came in, so a second face with this rule takes nothing more away.
    // Returning the value untouched otherwise keeps the rule from disturbing amounts that are not
    // its own.
    return amount == Amount::CommonChance ? 0 : value;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription("Common faces will not appear in the shop");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "Commons excluded from shop"; }
};

template EffectPtr MakeEffect<ExcludeCommonsEffect>();

}  // namespace DiceGame
