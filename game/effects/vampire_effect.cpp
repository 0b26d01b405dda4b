/*
 * Breaks a random face of another kind on the same die and adds its coin value to its own for
 * good. Fire does the whole step: it finds the victims, picks one, marks it, credits the value and
 * logs it. The running totals live in the instance's state under two keys and feed the state text,
 * while the gain itself goes through AddPermanentCoinValueBonus.
 */
#include "engine/base/random.h"
#include "game/effects/charger_effect.h"

namespace DiceGame {

// Every few selections it breaks a face of its own die and keeps what that one was worth.
class VampireEffect final : public ChargerEffect {
 public:
  VampireEffect() : ChargerEffect("Vampire") {}

  int GetProcessingPriority() const override { return 10; }
  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildAfterSelectedTimesDescription("Breaks a random face on this dice, steals its coin value", maxCharges);
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int charges = GetChargeCount(&instance), stolen = instance.GetState(StolenKey, 0);
    const int drains = instance.GetState(DrainsKey, 0);
    std::string text = format("{} ({}/{})", charges > 0 ? "Charging..." : "Ready", charges, maxCharges);
    if (stolen > 0) text += format(" | Total stolen: +{} coins", stolen);
    return drains > 0 ? text + format(" ({})", Counted(drains, "drain")) : text;
  }
  // Whole numbers: 1 charge gives 4, 2 give 2, and from 3 on the floor of 2 applies. maxCharges
  // must not be 0.
  int GetPowerBonus(const DiceFaceData&) const override { return std::max(2, 4 / maxCharges); }

 private:
  static constexpr std::string_view DrainsKey = "totalDrains", StolenKey = "totalStolen";

  void Fire(DiceFaceInstance& instance) const override {
    const std::vector<FaceInstancePtr> victims = FindVictims(instance);
    // Without a victim the totals and the coin value stay as they are.
    if (victims.empty())
      return Notify(instance, NotificationType::Breaking, EffectLogFormatter::FormatNoTargets("drain"));
    DiceFaceInstance& victim = *victims[Engine::RulesRandom().Range(0, static_cast<int>(victims.size()))];
    // Includes gold: a gold face of 3 coins without effect or permanent bonus yields 3 + 5 = 8.
    const int value = victim.FaceData().GetEffectiveCoinValue(&victim);
    victim.MarkToBreak();
    AddPermanentCoinValueBonus(instance, value);
    instance.SetState(StolenKey, Engine::SaturatingAdd(instance.GetState(StolenKey, 0), value));
    instance.SetState(DrainsKey, instance.GetState(DrainsKey, 0) + 1);
    Notify(instance, NotificationType::Breaking, EffectLogFormatter::FormatDrain(victim.Title(), value));
  }
  // No face drains its own kind.
  static std::vector<FaceInstancePtr> FindVictims(const DiceFaceInstance& own) {
    std::vector<FaceInstancePtr> victims;
    // The test for its own kind also rules out the draining face itself, which must stand on a die
    // for this search.
    for (const FaceInstancePtr& face : own.ParentDice()->GetAllFaceInstances())
      if (face && !face->IsProtected() && !face->FaceData().IsSameKind(own.FaceData())) victims.push_back(face);
    return victims;
  }
  std::string Grant() const override { return "drains a face"; }
};

template EffectPtr MakeEffect<VampireEffect>();

}  // namespace DiceGame
