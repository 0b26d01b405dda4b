#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that work as long as the face lies on a die, landed or not.
class EtchedEffect : public DiceFaceEffect {
 public:
  explicit EtchedEffect(std::string_view keyword = "Etched") : DiceFaceEffect(keyword) {}

  bool WorksWhenLocked() const override { return true; }
  EffectCategory GetCategory() const override { return EffectCategory::Passive; }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return " ACTIVE - " + GenerateDescription(&instance.FaceData());
  }
  // The face's name and the amount tell it all.
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    return result.faceInstance ? result.faceInstance->Title() : "";
  }
};

}  // namespace DiceGame
