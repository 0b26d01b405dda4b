#include "game/effects/placed_faces.h"

namespace DiceGame {

// Coins for each face on its die.
class PerFaceOnThisDiceEffect final : public EffectWithSelfValue {
 public:
  PerFaceOnThisDiceEffect() : EffectWithSelfValue("Dice Fullness") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.faceInstance) return 0;
    return Engine::SaturatingAdd(EffectWithSelfValue::CalculatePoints(result, allResults),
                                 bonusPerFace * CountFaces(*result.faceInstance));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("{} per {} {}", FormatCoins(bonusPerFace), includeSelf ? "face" : "other face", OnThisDie));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    const int faces = CountFaces(instance);
    return format("{} on this dice - +${}", Counted(faces, "face"), faces * bonusPerFace);
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int bonus, float) const override {
    return format("+${} from {}", bonus, Counted(CountFaces(*result.faceInstance), "face"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return (includeSelf ? 4 : 3) * bonusPerFace; }

 private:
  int CountFaces(const DiceFaceInstance& own) const {
    return includeSelf + CountOnSameDice(own, [](const DiceFaceData&) { return true; });
  }

  int bonusPerFace = Bind(&bonusPerFace, "bonusPerFace", 1, Engine::AtLeast(0));
  bool includeSelf = Bind(&includeSelf, "includeSelf", true);
};

template EffectPtr MakeEffect<PerFaceOnThisDiceEffect>();

}  // namespace DiceGame
