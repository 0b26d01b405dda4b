/*
 * Grants a multiplier when at least two of the other selected faces are of one kind. FindPair
 * makes that decision, and the score, the notification and the breakdown each ask it anew with the
 * roll they are given, so nothing is stored between them. The wildcard's own face does not count
 * toward the pair.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier when two other selected faces match each other.
class WildcardEffect final : public EffectWithSelfValue {
 public:
  WildcardEffect() : EffectWithSelfValue("Wildcard") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults allResults) const override {
    return result.landedFace && FindPair(result, allResults) ? multiplierBonus : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(multiplierBonus) + " when selected with " +
                            Bold("2 other matching faces"));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    return format("⭐ +{}x multi with 2+ matching faces", Short(multiplierBonus));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int, float) const override {
    return FindPair(result, allResults) ? format("Wildcard! +{}x multi (matching pair)", Short(multiplierBonus))
                                        : format("Wildcard: +{}x multi if matching pair", Short(multiplierBonus));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.landedFace) return "";
    return FindPair(result, allResults) ? format("+{}x multi (matching pair!)", Short(multiplierBonus))
                                        : "No matching pair";
  }
  int GetPowerBonus(const DiceFaceData& face) const override {
    // Estimates the gain on the face's own coins, or on 3 where those don't count or are 0: a
    // bonus of 2 on 4 coins gives (2 - 1) * 4 = 4.
    int coins = includeSelfValue && face.coinValue > 0 ? face.coinValue : 3;
    return Engine::Round((multiplierBonus - 1) * static_cast<float>(coins));
  }

 private:
  // The first kind that two others or more have in common.
  static const DiceFaceData* FindPair(const DiceRollResult& own, RollResults allResults) {
    // The count includes the other face itself, so it must exceed 1: among A, B, A the first A
    // counts 2 and is returned, while A, B, C gives 1 each and so null.
    for (const DiceRollResult& other : allResults)
      if (other.landedFace && !IsSameInstance(other, own) &&
          CountOthers(own, allResults, IsOfKind(*other.landedFace)) > 1)
        return other.landedFace;
    return nullptr;
  }

  // The lower bound of 1 keeps the power bonus from falling below 0.
  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 2, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<WildcardEffect>();

}  // namespace DiceGame
