/*
 * Breaks the other selected faces whose effect is an on-break one, by narrowing the targets that
 * ShatteringEffect works on.
 */
#include "game/effects/shattering_effect.h"

namespace DiceGame {

// Breaks the selected faces that wait for just that.
class SacrificeEffect final : public ShatteringEffect {
 public:
  SacrificeEffect() : ShatteringEffect("Sacrifice") {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Breaks all selected {} faces", Bold("on-break")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const Names names = BrokenThisTurn(instance);
    if (names.empty()) return " Ready to sacrifice on-break faces";
    return format(" Sacrificed {}: {}", names.size(), fmt::join(names, ", "));
  }

 private:
  // The base drops protected and safe faces from this list afterwards. As the constructor sets no
  // limit, all that remain are broken, with no draw.
  std::vector<FaceInstancePtr> FindTargets(const DiceFaceInstance& own, RollResults allResults) const override {
    return OnBreakFacesAmong(OthersOf(own, allResults));
  }
};

template EffectPtr MakeEffect<SacrificeEffect>();

}  // namespace DiceGame
