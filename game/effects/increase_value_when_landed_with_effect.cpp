/*
 * Pays a fixed number of coins if at least one other die shows the wanted face. The class answers
 * CountPaid and CoinsEach for its base, and these answers depend only on the roll and the bound
 * fields. The state text is worked out separately from the faces landed so far, because it must
 * also speak while the player is still choosing.
 */
#include "game/effects/choosing.h"
#include "game/effects/coins_for_others.h"
#include "game/scoring/landed_faces.h"

namespace DiceGame {

// Coins when its partner is selected too, however many of them.
class IncreaseValueWhenLandedWithEffect final : public CoinsForOthersEffect {
 public:
  IncreaseValueWhenLandedWithEffect() : CoinsForOthersEffect("Boost") {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(valueIncrease) + " with " + LinkedFaceName(targetFace));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    bool isSelected = false, hasPartner = false;
    for (const DiceRollResult& result : CollectLandedFaces()) {
      // A result on the face's own die only tells whether this very instance is the one selected.
      // It never counts as a partner, even if it is of the wanted kind.
      if (result.dice == instance.ParentDice())
        isSelected = result.faceInstance.get() == &instance;
      else
        hasPartner |= targetFace && result.landedFace && result.landedFace->IsSameKind(*targetFace);
    }
    // In the shop there is nothing more to select.
    if (!hasPartner || (!isSelected && !IsChoosing())) return "Waiting for target face to land";
    return isSelected ? format("Bonus active: +{} this turn", Money(valueIncrease))
                      : format("Target face has landed: +{} when selected", Money(valueIncrease));
  }
  std::string GetBreakdownText(const DiceRollResult&, RollResults) const override { return ""; }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(valueIncrease * 0.5f); }
  std::string FindFault() const override {
    return targetFace ? "" : "[IncreaseValueWhenLandedWith] Must specify targetFace!";
  }

 private:
  int CountPaid(const DiceRollResult& own, RollResults allResults) const override {
    if (!targetFace) return 0;
    // Caps the count at one: with valueIncrease 3 and two partners the count is still 1, at 3
    // coins each.
    return std::min(1, CountOthers(own, allResults, IsOfKind(*targetFace)));
  }
  int CoinsEach() const override { return valueIncrease; }

  int valueIncrease = Bind(&valueIncrease, "valueIncrease", 1, Engine::AtLeast(1));
  // The inner Bind runs first, and its result stands where other fields pass their default.
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
};

template EffectPtr MakeEffect<IncreaseValueWhenLandedWithEffect>();

}  // namespace DiceGame
