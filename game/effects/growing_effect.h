#pragma once

#include "game/effects/etched_effect.h"

namespace DiceGame {

// Base of etched rules by which the face gains coin value for good, each time that something happens elsewhere.
class GrowingEffect : public EtchedEffect {
 public:
  // Its permanent bonus tells it all.
  std::string GetStateDescription(const DiceFaceInstance&) const override { return ""; }

 protected:
  // What content calls the gain and its limit is up to each rule.
  GrowingEffect(std::string_view keyword, std::string_view gainKey, int gain,
                std::string_view limitKey = "maxAccumulatedBonus")
      : EtchedEffect(keyword),
        gain(Bind(&this->gain, gainKey, gain, Engine::AtLeast(1))),
        maxBonus(Bind(&maxBonus, limitKey, 0, Engine::AtLeast(0))) {}

  // Answers what the face has really gained: 0 once it is full-grown.
  int Grow(DiceFaceInstance& instance) const {
    const int before = GetPermanentCoinValueBonus(&instance);
    const int room = maxBonus > 0 ? std::max(0, maxBonus - before) : gain;
    const int gained = std::min(gain, room);
    if (gained > 0) AddPermanentCoinValueBonus(instance, gained);
    return gained;
  }
  // The same, told to the player with its reason.
  int Grow(DiceFaceInstance& instance, std::string_view reason) const {
    const int gained = Grow(instance);
    if (gained > 0)
      Notify(instance, NotificationType::Passive,
             format("{} ({})", EffectLogFormatter::FormatPermanentGain(gained), reason));
    return gained;
  }

  std::string Gains(std::string_view how) const {
    return format("Gains {} {}{}", FormatCoins(gain), how,
                  maxBonus > 0 ? format(" (max {})", FormatCoins(maxBonus, false)) : "");
  }
  int GainAfter(int times) const { return maxBonus > 0 ? std::min(gain * times, maxBonus) : gain * times; }

 private:
  int gain;
  // 0: no limit.
  int maxBonus;
};

}  // namespace DiceGame
