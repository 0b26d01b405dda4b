#include "game/effects/coins_per_count_effect.h"
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Coins for each face of some kinds on its own die; without any named, of its own kind.
class CountdownOnDiceEffect final : public CoinsPerCountEffect {
 public:
  CountdownOnDiceEffect() : CoinsPerCountEffect("Countdown") {}

  std::string GenerateDescription(const DiceFaceData* face) const override {
    const std::string own = (includeSelf ? "" : "other ") + NameOr(face, "copy");
    return BuildDescription(
        format("{} per {} {}", FormatCoins(bonusPerCount), targetFaces.empty() ? own : AnyOf(targetFaces), OnThisDie));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = Count(instance);
    if (count == 0) return "No matching faces on this dice";
    return format("{} on this dice - +${}", Counted(count, "matching face"), Bonus(instance));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    return format("From {} on this dice", Counted(Count(*result.faceInstance), "matching face"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerCount; }

 private:
  int Count(const DiceFaceInstance& own) const override {
    const auto isTarget = [&](const DiceFaceData& face) {
      return targetFaces.empty() ? face.IsSameKind(own.FaceData()) : Contains(targetFaces, face);
    };
    return CountOnSameDice(own, isTarget) + (includeSelf && isTarget(own.FaceData()));
  }
  int CoinsEach() const override { return bonusPerCount; }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
  int bonusPerCount = Bind(&bonusPerCount, "bonusPerCount", 2, Engine::AtLeast(0));
  bool includeSelf = Bind(&includeSelf, "includeSelf", false);
};

template EffectPtr MakeEffect<CountdownOnDiceEffect>();

}  // namespace DiceGame
