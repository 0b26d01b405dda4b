/*
 * Awards pips at the end of a turn in which faces break, once however many there are. Turn end
 * counts the breaks, stores the number and, if it isn't 0, awards the pips and stores the amount
 * that came back. The state text reads both stored values, so it can report the turn without
 * counting again.
 */
#include "game/effects/breaking_faces.h"
#include "game/effects/choosing.h"
#include "game/effects/etched_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips once for every turn in which faces break.
class EtchedPipsPerBreakEffect final : public EtchedEffect {
 public:
  EtchedPipsPerBreakEffect() : EtchedEffect("Scavenger") {}

  void OnTurnEnd(DiceFaceInstance& instance) const override {
    const int breaks = CountBreaking(instance, excludeSelf);
    // Stored even when 0, which removes the count of the turn before. The awarded amount needs no
    // such reset, as it is read just when the count is above 0.
    instance.SetState(BreaksKey, breaks);
    if (breaks == 0) return;
    // Not multiplied by the count: three breaks still ask for the default 1 pip.
    const int pips = CurrencySystem::Instance().AwardPips(pipsPerBreak);
    instance.SetState(AwardedKey, pips);
    Notify(instance, NotificationType::Passive, EffectLogFormatter::FormatPipGain(pips) + " (break)");
  }
  // If this ran earlier, the count could miss faces that break later in the same turn end.
  int GetProcessingPriority() const override { return AfterAllBreaks; }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return format("Passive: {} once per turn when {} face breaks", EffectLogFormatter::FormatPipGain(pipsPerBreak),
                  excludeSelf ? "another" : "any");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // The last count stays stored until the next turn end, so while choosing it is taken as 0.
    const int breaks = IsChoosing() ? 0 : instance.GetState(BreaksKey, 0);
    if (breaks == 0) return EtchedEffect::GetStateDescription(instance);
    return format("♻️ ACTIVE - {} this turn ({})", Counted(breaks, "break"),
                  EffectLogFormatter::FormatPipGain(instance.GetState(AwardedKey, 0)));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 4 * pipsPerBreak; }

 private:
  static constexpr std::string_view BreaksKey = "breaksThisTurn";
  static constexpr std::string_view AwardedKey = "pipsAwardedValue";

  int pipsPerBreak = Bind(&pipsPerBreak, "pipsPerBreak", 1, Engine::AtLeast(1));
  // Its own break pays nothing.
  bool excludeSelf = Bind(&excludeSelf, "excludeSelf", true);
};

template EffectPtr MakeEffect<EtchedPipsPerBreakEffect>();

}  // namespace DiceGame
