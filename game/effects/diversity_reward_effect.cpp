/*
 * Raises the face's own coin value for good when it lands in a roll without a repeated face.
 * Landing adds the bonus and leaves two marks in the instance: a flag for this turn, which the
 * next turn start clears, and a count of rewards, which nothing here resets. The state text
 * chooses its wording from both.
 */
#include "game/effects/choosing.h"
#include "game/effects/diversity.h"

namespace DiceGame {

// Worth more for good after each roll in which no face repeats.
class DiversityRewardEffect final : public DiceFaceEffect {
 public:
  DiversityRewardEffect() : DiceFaceEffect("Diversity Reward") {}

  // Without this reset the text would go on reporting a reward from an earlier turn. The reward
  // count is left alone, as it runs across turns.
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(GrantedKey, false); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (!AreAllFacesDifferent(allResults)) return;
    AddPermanentCoinValueBonus(instance, permanentBonusPerDiversity);
    instance.SetState(GrantedKey, true);
    instance.SetState(RewardsKey, instance.GetState(RewardsKey, 0) + 1);
    Notify(instance, NotificationType::Passive,
           format("+{} permanent (all unique!)", Money(permanentBonusPerDiversity)));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("{} {} {}", FormatCoins(permanentBonusPerDiversity), Bold("permanently"), IfAllAreDifferent));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int rewards = instance.GetState(RewardsKey, 0);
    // While choosing, the flag is passed over and the text falls through to the running count. The
    // total here is the instance's whole permanent bonus, whereas below it is the count times the
    // present setting: 4 rewards at 1 coin make 4.
    if (!IsChoosing() && instance.GetState(GrantedKey, false))
      return format("✓ Diversity rewarded! +{} permanent (total: +{})", Money(permanentBonusPerDiversity),
                    Money(GetPermanentCoinValueBonus(&instance)));
    return rewards == 0 ? ""
                        : format("Ready: +{} total bonus from {}", Money(rewards * permanentBonusPerDiversity),
                                 Counted(rewards, "diversity reward"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * permanentBonusPerDiversity; }

 private:
  static constexpr std::string_view GrantedKey = "diversityGrantedThisTurn";
  static constexpr std::string_view RewardsKey = "totalDiversityBonuses";

  int permanentBonusPerDiversity =
      Bind(&permanentBonusPerDiversity, "permanentBonusPerDiversity", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<DiversityRewardEffect>();

}  // namespace DiceGame
