/*
 * Raises the coin value of one other selected face for good, drawn at random when this face lands.
 * The draw happens in OnLanded, so the breakdown line can warn that there is nobody to buff but
 * can't tell who it will be.
 */
#include "engine/base/random.h"
#include "game/effects/effect.h"

namespace DiceGame {

// One other selected face is worth more from now on.
class BuffRandomAllyEffect final : public EffectWithSelfValue {
 public:
  BuffRandomAllyEffect() : EffectWithSelfValue("Inspire") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    const std::vector<FaceInstancePtr> allies = ReceiversOf(instance, allResults);
    // Has to come before the draw: with no allies there is no valid index, and no random number
    // should be used up.
    if (allies.empty()) return;
    // The upper bound is exclusive, so three allies give an index from 0 to 2. The draw comes from
    // the rules' own random source, like the other draws that decide play.
    DiceFaceInstance& ally = *allies[Engine::RulesRandom().Range(0, static_cast<int>(allies.size()))];
    AddPermanentCoinValueBonus(ally, coinValueBonus);
    Notify(instance, NotificationType::Passive,
           format("Buffed {}: {}", ally.Title(), EffectLogFormatter::FormatPermanentGain(coinValueBonus)));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Grants <b>random selected face</b> {}{}", FormatCoins(coinValueBonus), PermanentMarker));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    return result.faceInstance ? WarnIfNone(ReceiversOf(*result.faceInstance, allResults)) : "";
  }
  // Multiplies before it divides: the default 3 gives 15 / 2 = 7, whereas 3 * (5 / 2) would give
  // 6.
  int GetPowerBonus(const DiceFaceData&) const override { return coinValueBonus * 5 / 2; }

 private:
  int coinValueBonus = Bind(&coinValueBonus, "coinValueBonus", 3, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<BuffRandomAllyEffect>();

}  // namespace DiceGame
