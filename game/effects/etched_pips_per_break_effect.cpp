#include "game/effects/breaking_faces.h"
#include "game/effects/etched_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips once for every turn in which faces break.
class EtchedPipsPerBreakEffect final : public EtchedEffect {
 public:
  EtchedPipsPerBreakEffect() : EtchedEffect("Scavenger") {}

  void OnTurnEnd(DiceFaceInstance& instance) const override {
    if (CountBreaking(instance, excludeSelf) == 0) return;
    const int pips = CurrencySystem::Instance().AwardPips(pipsPerBreak);
    Notify(instance, NotificationType::Passive, EffectLogFormatter::FormatPipGain(pips) + " (break)");
  }
  int GetProcessingPriority() const override { return AfterAllBreaks; }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription(format("{} once per turn when {} face breaks",
                                          Bold(EffectLogFormatter::FormatPipGain(pipsPerBreak)),
                                          excludeSelf ? "another" : "any"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 4 * pipsPerBreak; }

 private:
  int pipsPerBreak = Bind(&pipsPerBreak, "pipsPerBreak", 1, Engine::AtLeast(1));
  // Its own break pays nothing.
  bool excludeSelf = Bind(&excludeSelf, "excludeSelf", true);
};

template EffectPtr MakeEffect<EtchedPipsPerBreakEffect>();

}  // namespace DiceGame
