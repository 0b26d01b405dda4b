#pragma once

#include "game/effects/effect.h"
#include "game/run/rotation_tracker.h"

// For rules that ask whether the player has turned the die.
namespace DiceGame {

// The side to be handed in is the one on which the die came to rest.
inline bool LiesNaturally(const DiceRollResult& result) {
  return result.dice && RotationTracker::Instance().DidDiceLandOnFaceNaturally(result.dice.Get(), result.sideIndex);
}

// Base of rules by which a face gains coin value for good, if its die was turned to it or if it wasn't.
class GrowsByLandingEffect : public EffectWithSelfValue {
 public:
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults) const override {
    if (!Grows(result)) return;
    AddPermanentCoinValueBonus(instance, gain);
    Notify(instance, NotificationType::Bonus,
           format("{} ({})", EffectLogFormatter::FormatPermanentGain(gain), Condition()));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Gains {} when selected {} rotating{}", FormatCoins(gain),
                                   wantsTurnedDie ? "after" : "without", PermanentMarker));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    return format("{}{}", LiesNaturally(result) ? "Not rotated" : "Rotated",
                  Grows(result) ? format(": then +${}", gain) : " (no gain)");
  }

 protected:
  GrowsByLandingEffect(std::string_view keyword, std::string_view gainKey, bool wantsTurnedDie)
      : EffectWithSelfValue(keyword),
        gain(Bind(&gain, gainKey, 1, Engine::AtLeast(1))),
        wantsTurnedDie(wantsTurnedDie) {}
  int gain;

 private:
  bool Grows(const DiceRollResult& result) const { return LiesNaturally(result) != wantsTurnedDie; }
  std::string_view Condition() const { return wantsTurnedDie ? "rotated" : "not rotated"; }

  bool wantsTurnedDie;
};

}  // namespace DiceGame
