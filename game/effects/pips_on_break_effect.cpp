/*
 * Pays a fixed number of pips at the moment its face is removed, provided the instance is
 * breaking.
 */
#include "game/effects/effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips when the face breaks; not when it is taken off otherwise.
class PipsOnBreakEffect final : public DiceFaceEffect {
 public:
  PipsOnBreakEffect() : DiceFaceEffect("Break Reward") {}

  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    if (!instance.IsBreaking()) return;
    // The message reports what AwardPips returns, not the configured number.
    const int pips = CurrencySystem::Instance().AwardPips(pipsOnBreak);
    Notify(instance, NotificationType::Breaking, EffectLogFormatter::FormatPipGain(pips));
  }
  bool IsOnBreakEffect() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildOnBreakDescription(FormatPips(pipsOnBreak));
  }
  // Two points per pip, the same rate as in PipGainEffect: the default of 3 pips gives 6.
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * pipsOnBreak; }

 private:
  int pipsOnBreak = Bind(&pipsOnBreak, "pipsOnBreak", 3, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<PipsOnBreakEffect>();

}  // namespace DiceGame
