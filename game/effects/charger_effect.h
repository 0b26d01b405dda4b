#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that gather charges with each selection and fire when they have enough, again and again.
class ChargerEffect : public EffectWithSelfValue {
 public:
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    const int charges = AddCharges(instance, ChargesPerSelection(instance));
    if (charges < maxCharges)
      return Notify(instance, NotificationType::Passive, Announcement() + Pace(instance), Progress(charges));
    SetChargeCount(instance, 0);
    Fire(instance);
  }

  bool UsesChargeSystem() const override { return true; }
  int GetMaxCharges() const override { return maxCharges; }
  // What was counted when the roll was scored is what fires.
  int GetProcessingPriority() const override { return BeforeAllChanges; }

  EffectCategory GetCategory() const override { return EffectCategory::Charger; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Grants {} {} (repeats)", Grant(), AfterSelectedTimes(maxCharges)), false);
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int charges = GetChargeCount(&instance);
    return format("{} ({}) → {}", charges == 0 ? "Ready" : "Charging...", Progress(charges), GrantNow(instance));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override {
    return "Charged!";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    const DiceFaceInstance& instance = *result.faceInstance;
    return WillFire(instance) ? FiringText() : Progress(ChargesAfterSelection(instance)) + Pace(instance);
  }

 protected:
  explicit ChargerEffect(std::string_view keyword, std::string_view maxChargesKey = "maxCharges", int charges = 3,
                         Engine::Limits limits = Engine::Between(1, 5))
      : EffectWithSelfValue(keyword), maxCharges(Bind(&maxCharges, maxChargesKey, charges, limits)) {}

  // The roll that fills the charges is scored before they are added: whatever pays in it asks this.
  bool WillFire(const DiceFaceInstance& instance) const { return ChargesAfterSelection(instance) >= maxCharges; }
  // After that roll.
  virtual void Fire(DiceFaceInstance&) const = 0;

  // The benefit in words: in the rules, and what it would be now.
  virtual std::string Grant() const = 0;
  virtual std::string GrantNow(const DiceFaceInstance&) const { return Grant(); }
  virtual std::string FiringText() const { return "Charged!"; }
  virtual std::string Announcement() const { return "Charging"; }

  int maxCharges;

 private:
  int ChargesAfterSelection(const DiceFaceInstance& instance) const {
    return GetChargeCount(&instance) + ChargesPerSelection(instance);
  }
  std::string Progress(int charges) const { return format("{}/{}", charges, maxCharges); }
  std::string Pace(const DiceFaceInstance& instance) const {
    const int pace = ChargesPerSelection(instance);
    return pace > 1 ? format(" (x{})", pace) : "";
  }
};

// Base of those that fire a multiplier.
class MultiplierChargerEffect : public ChargerEffect {
 public:
  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance && WillFire(*result.faceInstance) ? Multiplier() : 0;
  }

 protected:
  using ChargerEffect::ChargerEffect;
  virtual float Multiplier() const = 0;
  // The roll has been paid with it.
  void Fire(DiceFaceInstance&) const override {}
  std::string Grant() const override { return format("+{}x", Short(Multiplier())); }
  std::string FiringText() const override { return Grant(); }
};

}  // namespace DiceGame
