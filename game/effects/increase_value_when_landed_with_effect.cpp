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
    const std::vector<DiceRollResult> roll = CollectLandedFaces();
    const bool isActive = std::ranges::any_of(roll, [&](const DiceRollResult& result) {
      return result.faceInstance.get() == &instance && CountPaid(result, roll) > 0;
    });
    return isActive ? format("Bonus active: +{} this turn", Money(valueIncrease)) : "Waiting for target face to land";
  }
  std::string GetBreakdownText(const DiceRollResult&, RollResults) const override { return ""; }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(valueIncrease * 0.5f); }
  std::string FindFault() const override {
    return targetFace ? "" : "[IncreaseValueWhenLandedWith] Must specify targetFace!";
  }

 private:
  int CountPaid(const DiceRollResult& own, RollResults allResults) const override {
    if (!targetFace) return 0;
    return std::min(1, CountOthers(own, allResults, IsOfKind(*targetFace)));
  }
  int CoinsEach() const override { return valueIncrease; }

  int valueIncrease = Bind(&valueIncrease, "valueIncrease", 1, Engine::AtLeast(1));
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
};

template EffectPtr MakeEffect<IncreaseValueWhenLandedWithEffect>();

}  // namespace DiceGame
