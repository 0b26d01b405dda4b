#include "game/effects/diversity.h"

namespace DiceGame {

// Worth more for good after each roll in which no face repeats.
class DiversityRewardEffect final : public DiceFaceEffect {
 public:
  DiversityRewardEffect() : DiceFaceEffect("Diversity Reward") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (!AreAllFacesDifferent(allResults)) return;
    AddPermanentCoinValueBonus(instance, permanentBonusPerDiversity);
    instance.SetState(RewardsKey, instance.GetState(RewardsKey, 0) + 1);
    Notify(instance, NotificationType::Passive, format("+${} permanent (all unique!)", permanentBonusPerDiversity));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("{} {} if {}", FormatCoins(permanentBonusPerDiversity), Bold("permanently"), AllDifferent));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int rewards = instance.GetState(RewardsKey, 0);
    return rewards == 0 ? "" : format("Rewarded {} {}", rewards, Times(rewards));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * permanentBonusPerDiversity; }

 private:
  static constexpr std::string_view RewardsKey = "totalDiversityBonuses";

  int permanentBonusPerDiversity =
      Bind(&permanentBonusPerDiversity, "permanentBonusPerDiversity", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<DiversityRewardEffect>();

}  // namespace DiceGame
