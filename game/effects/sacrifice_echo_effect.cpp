#include "engine/base/random.h"
#include "game/effects/effect.h"

namespace DiceGame {

// Breaks, and leaves its value to another selected face.
class SacrificeEchoEffect final : public EffectWithSelfValue {
 public:
  SacrificeEchoEffect() : EffectWithSelfValue("Sacrifice") {}

  // Only once, even if something saves the face.
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (HasTriggered(instance)) return;
    instance.SetState(HasTriggeredKey, true);
    instance.MarkToBreak();
    std::vector<FaceInstancePtr> heirs = OthersOf(instance, allResults);
    std::erase_if(heirs, [](const FaceInstancePtr& face) {
      return dynamic_cast<const SacrificeEchoEffect*>(face->Effect()) != nullptr;
    });
    if (heirs.empty()) return;
    DiceFaceInstance& heir = *heirs[Engine::RulesRandom().Range(0, static_cast<int>(heirs.size()))];
    AddPermanentCoinValueBonus(heir, permanentBonusToGrant);
    Notify(instance, NotificationType::Bonus,
           format("{}: {}", heir.Title(), EffectLogFormatter::FormatPermanentGain(permanentBonusToGrant)));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Grants {} {} {} (only once), then {}", Bold("random selected face"),
                                   FormatCoins(permanentBonusToGrant), Bold("permanent"), Bold("breaks")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return HasTriggered(instance) ? "Has nothing left to give" : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return Engine::Round(static_cast<float>(permanentBonusToGrant) / 3);
  }

 private:
  static constexpr std::string_view HasTriggeredKey = "hasTriggered";
  static bool HasTriggered(const DiceFaceInstance& instance) { return instance.GetState(HasTriggeredKey, false); }

  int permanentBonusToGrant = Bind(&permanentBonusToGrant, "permanentBonusToGrant", 10, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<SacrificeEchoEffect>();

}  // namespace DiceGame
